import { careful, ease, warning } from './common-texts';
import type { WorkoutContent } from './workout-content';

export const chairEvening: readonly WorkoutContent[] = [
  {
    id: 'chair-evening-breath',
    name: 'נשימות לפני השינה',
    category: 'chair',
    summary: 'ארבע דקות של נשימה איטית ותנועות קטנות בכיסא, כדי לסגור את היום ולהתקרב אל השינה.',
    equipment: ['stableChair'],
    level: 'beginner',
    intensity: 'light',
    focusAreas: ['chest', 'shoulders', 'back'],
    durationMinutes: 4,
    startPosition:
      'עמעמו את האור ושבו עם גב נתמך, כפות הרגליים על הרצפה. הניחו את הידיים על הירכיים, ותנו לכתפיים ולפנים להתרכך.',
    steps: [
      {
        title: 'נשימה שמאיטה',
        instruction:
          'שאפו בנחת דרך האף, ותנו לידיים להיפתח מעט לצדדים. נשפו לאט יותר משאפתם, עד שהידיים נחות שוב על הירכיים.',
        seconds: 60,
        cues: ['אין צורך למלא את הריאות עד הסוף', 'הכתפיים כבדות'],
      },
      {
        title: 'ידיים כמו כנפיים',
        instruction:
          'הרימו את הידיים לצדדים עם השאיפה, נמוך וברכות. הורידו אותן עם הנשיפה, עד שהן נוגעות בירכיים.',
        reps: 8,
        cues: ['התנועה והנשימה מסתיימות יחד', 'האצבעות רפויות'],
      },
      {
        title: 'לאסוף את היום',
        instruction:
          'הושיטו את הידיים קדימה ואספו אותן לאט אל הצלעות, כאילו אתם מקפלים שמיכה. נשפו באיסוף, ושאפו כשהן יוצאות שוב.',
        reps: 8,
        cues: ['בלי מאמץ במשיכה', 'הלסת משוחררת'],
      },
      {
        title: 'נשימה שקטה',
        instruction:
          'תנו לידיים להיפתח ולשקוע עם הנשימה, פחות מפעם לפעם. אם המחשבות נודדות, חזרו ברכות אל הנשיפה הבאה.',
        seconds: 60,
        cues: ['המצח חלק ורגוע', 'כל נשיפה מרפה עוד קצת'],
      },
    ],
    adaptations: [ease.eyes, ease.backrest, ease.normalBreath],
    stopIf: [warning.dizzy, warning.chest, warning.breathTense],
  },
  {
    id: 'chair-evening-neck',
    name: 'צוואר נינוח לערב',
    category: 'chair',
    summary: 'מניחים את היום מהכתפיים ומהצוואר, עם הנהון, הטיה וגלגול איטיים ונשימות ארוכות.',
    equipment: ['stableChair'],
    level: 'beginner',
    intensity: 'light',
    focusAreas: ['neck', 'shoulders', 'back'],
    durationMinutes: 5,
    startPosition:
      'שבו עם גב נתמך, כפות הרגליים על הרצפה והידיים על הירכיים. עמעמו את האור, והניחו את הטלפון כך שלא תצטרכו להתכופף אליו.',
    steps: [
      {
        title: 'נשימה ראשונה',
        instruction: 'שאפו ופתחו מעט את הידיים. נשפו באנחה ארוכה, ותנו לידיים ולכתפיים לרדת.',
        seconds: 30,
        cues: ['הלסת והלשון רפויות'],
      },
      {
        title: 'הנהון של ערב',
        instruction:
          'תנו לסנטר לרדת לאט עם הנשיפה, עד שהעורף מתארך. הרימו את הראש עם השאיפה, בתנועה קטנה ועצלה.',
        reps: 8,
        cues: ['הכתפיים נשארות כבדות', 'בלי להטות את הראש לאחור'],
      },
      {
        title: 'אוזן אל הכתף',
        instruction:
          'הטו את הראש לצד אחד, עד מתיחה קלה, והישארו שם שתי נשימות שקטות. חזרו לאט למרכז, ורק אז עברו לצד השני.',
        reps: 4,
        perSide: true,
        cues: ['הכתף הרחוקה שוקעת', 'בלי להיעזר ביד'],
      },
      {
        title: 'להוריד את התיק',
        instruction:
          'גלגלו את הכתפיים לאחור ולמטה, כאילו אתם מורידים מהן תיק כבד. תנו למרפקים להיפתח, וסיימו כל מעגל בנשיפה.',
        reps: 8,
        cues: ['כל מעגל איטי מהקודם', 'הידיים נשארות רפויות'],
      },
      {
        title: 'נשימה אחרונה',
        instruction:
          'תנו לראש לנוח ישר מעל הכתפיים, ונשמו בשקט. הידיים נפתחות מעט בכל שאיפה, ושוקעות בכל נשיפה.',
        seconds: 40,
        cues: ['הפנים חלקות ורגועות'],
      },
    ],
    adaptations: [ease.smaller, ease.backrest, ease.eyes],
    stopIf: [warning.neck, warning.numb, warning.dizzy],
  },
  {
    id: 'chair-evening-spine',
    name: 'גב שנרגע לקראת הלילה',
    category: 'chair',
    summary: 'סיבוב קטן, הטיה רכה והתארכות עם הנשימה, לגב שהחזיק אתכם זקופים לאורך כל היום.',
    equipment: ['stableChair'],
    level: 'easy',
    intensity: 'light',
    focusAreas: ['back', 'core', 'hips'],
    durationMinutes: 5,
    startPosition:
      'שבו במרכז המושב, כפות הרגליים יציבות על הרצפה והגב ארוך. אם נוח לכם יותר, הניחו כרית קטנה בין הגב למשענת.',
    steps: [
      {
        title: 'נשימה אל הגב',
        instruction:
          'שאפו אל הגב ואל הצלעות, ותנו לידיים להיפתח מעט. נשפו, והרגישו את המשקל יורד אל תוך המושב. אין מה לתקן.',
        seconds: 40,
        cues: ['הכתפיים רחבות ורכות'],
      },
      {
        title: 'סיבוב של ערב',
        instruction: `כופפו את המרפקים ופנו לאט לצד אחד, רק עד שהתנועה נעצרת מעצמה. הישארו נשימה אחת, חזרו והחליפו צד. ${careful.turn}`,
        reps: 4,
        perSide: true,
        cues: ['הברכיים פונות קדימה', 'המבט נמוך ורך'],
      },
      {
        title: 'הטיה רכה',
        instruction:
          'הרימו יד אחת לצד, ונטו לצד הנגדי עם הנשיפה, כל עוד זה נעים. חזרו למרכז עם השאיפה והחליפו יד.',
        reps: 4,
        perSide: true,
        cues: ['הצוואר רפוי', 'שתי עצמות הישיבה על המושב'],
      },
      {
        title: 'לעלות ולשקוע',
        instruction: `כופפו את המרפקים והתארכו מעט עם השאיפה. נשפו, ותנו לגב להתעגל ולשקוע ברכות. ${careful.round}`,
        reps: 6,
        cues: ['האגן מוביל', 'הצוואר מצטרף אחרון'],
      },
      {
        title: 'ישיבה שקטה',
        instruction:
          'הישענו לאחור, ותנו למשענת להחזיק את הגב במקומכם. הידיים נפתחות מעט עם השאיפה, ונחות על הירכיים עם הנשיפה.',
        seconds: 40,
        cues: ['הבטן עולה ויורדת בשקט'],
      },
    ],
    adaptations: [ease.smaller, ease.holdSeat, ease.backrest],
    stopIf: [warning.back, warning.balance, warning.dizzy],
  },
  {
    id: 'chair-evening-legs',
    name: 'רגליים קלות לפני השינה',
    category: 'chair',
    summary: 'מתיחות וצעדים קטנים בישיבה, שמשחררים את הרגליים לפני השינה, בלי מאמץ ובלי למהר.',
    equipment: ['stableChair'],
    level: 'easy',
    intensity: 'light',
    focusAreas: ['legs', 'hips'],
    durationMinutes: 5,
    startPosition:
      'שבו עם גב נתמך, יחפים או בנעלי בית שלא מחליקות. השאירו לפניכם מקום לשלוח רגל, והניחו את הידיים על הירכיים.',
    steps: [
      {
        title: 'נשימה אל הרגליים',
        instruction:
          'שאפו ופתחו מעט את הידיים. נשפו לאט, ודמיינו שהאוויר יורד דרך הירכיים והברכיים עד לכפות הרגליים.',
        seconds: 30,
        cues: ['הבהונות פרושות'],
      },
      {
        title: 'שליחת רגל',
        instruction:
          'שלחו רגל אחת קדימה, לאט ונמוך, והאריכו אותה דרך העקב. כופפו את הברך בחזרה, הניחו את כף הרגל והחליפו רגל.',
        reps: 6,
        perSide: true,
        cues: ['הברך לא ננעלת', 'נושפים כשהרגל נשלחת'],
      },
      {
        title: 'הליכה חלומית',
        instruction:
          'הרימו רגל אחר רגל, נמוך ולאט, כמו בהליכה על חול רך. עם הזמן הקטינו את הצעדים, עד שכמעט אין תנועה.',
        seconds: 60,
        cues: ['כף הרגל נוחתת בשקט', 'הידיים נחות על הירכיים'],
      },
      {
        title: 'מנוחה',
        instruction:
          'הניחו את שתי כפות הרגליים על הרצפה, ותנו להן להיות כבדות. פתחו מעט את הידיים בשאיפה, והרפו בנשיפה.',
        seconds: 40,
        cues: ['עכשיו רק נחים'],
      },
    ],
    adaptations: [ease.footDown, ease.smaller, ease.backrest],
    stopIf: [warning.calf, warning.cramp, warning.pain],
  },
  {
    id: 'chair-evening-arms',
    name: 'זרועות רפויות לערב',
    category: 'chair',
    summary: 'כפיפה, דחיפה והרמה קלות בקצב של ערב, לידיים שעבדו, הקלידו ונשאו דברים כל היום.',
    equipment: ['stableChair'],
    level: 'beginner',
    intensity: 'light',
    focusAreas: ['arms', 'shoulders', 'chest'],
    durationMinutes: 5,
    startPosition:
      'שבו בנוחות, הגב נתמך, כפות הרגליים על הרצפה והידיים על הירכיים. הסירו שעון או צמיד, אם הם לוחצים או מפריעים.',
    steps: [
      {
        title: 'נשימה אל הידיים',
        instruction:
          'שאפו ופתחו מעט את הידיים לצדדים, עם אצבעות פרושות. נשפו, ותנו להן לחזור אל הירכיים ולהתרפות.',
        seconds: 30,
        cues: ['פרקי כף היד רכים'],
      },
      {
        title: 'קיפול המרפקים',
        instruction:
          'כופפו לאט את המרפקים עד חצי הדרך אל הכתפיים, ויישרו אותם בחזרה. סגרו את כפות הידיים בדרך למעלה, ופתחו אותן בדרך למטה.',
        reps: 10,
        cues: ['הכתפיים לא עובדות', 'פרק כף היד רך'],
      },
      {
        title: 'להרחיק את היום',
        instruction:
          'הביאו את כפות הידיים אל מול החזה ודחפו אותן קדימה ברכות, כאילו אתם מרחיקים את היום. שאפו וחזרו לאט.',
        reps: 8,
        cues: ['המרפקים נשארים מעט כפופים', 'נשיפה ארוכה בדחיפה'],
      },
      {
        title: 'יד אחר יד',
        instruction:
          'הרימו יד אחת מעט לצד, הניחו אותה בחזרה על הירך ועברו לשנייה. ספרו כל הרמה, מימין או משמאל, כחזרה אחת.',
        reps: 10,
        cues: ['אין צורך להרים גבוה', 'הצוואר נשאר רפוי'],
      },
      {
        title: 'ידיים כבדות',
        instruction:
          'שאפו ופתחו מעט את הידיים, נשפו ותנו למשקל שלהן להוריד אותן. בנשימה האחרונה השאירו אותן על הירכיים.',
        seconds: 30,
        cues: ['הכתפיים נמסות למטה'],
      },
    ],
    adaptations: [ease.smaller, ease.oneArm, ease.armsLow],
    stopIf: [warning.shoulder, warning.numb, warning.pain],
  },
];
