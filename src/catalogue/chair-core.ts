import { ease, warning } from './common-texts';
import type { WorkoutContent } from './workout-content';

export const chairCore: readonly WorkoutContent[] = [
  {
    id: 'chair-core-anchor',
    name: 'עוגן למרכז הגוף',
    category: 'chair',
    summary: 'לומדים לאסוף את הבטן בעדינות ולשמור עליה יציבה גם כשהידיים זזות.',
    equipment: ['stableChair'],
    level: 'beginner',
    intensity: 'light',
    focusAreas: ['core', 'back'],
    durationMinutes: 6,
    startPosition:
      'שבו בחצי הקדמי של המושב בלי להישען. כפות הרגליים מונחות על הרצפה והידיים נחות על הירכיים.',
    steps: [
      {
        title: 'נשימה אל הבטן',
        instruction:
          'שאפו, פתחו מעט את הידיים ותנו לבטן להתרחב. נשפו לאט והרגישו איך היא נאספת פנימה.',
        seconds: 40,
        cues: ['הצלעות יורדות בנשיפה', 'הכתפיים נשארות נמוכות'],
      },
      {
        title: 'התרוממות קטנה',
        instruction:
          'כופפו מעט את המרפקים והתארכו כלפי מעלה כאילו חוט מושך את הראש. חזרו לשבת ברכות.',
        reps: 10,
        cues: ['הבטן אסופה בדרך למעלה', 'הרגליים כבדות על הרצפה'],
      },
      {
        title: 'התארכות והחזקה',
        instruction: 'התארכו שוב, החזיקו שתי שניות ושחררו לאט. חפשו גובה, לא מתח.',
        reps: 8,
        cues: ['ממשיכים לנשום בזמן ההחזקה', 'הגב התחתון לא מתקשת'],
      },
      {
        title: 'דחיפה ממרכז יציב',
        instruction: 'דחפו את הידיים קדימה ושמרו שהגו לא יזוז. החזירו את הידיים לאט אל החזה.',
        reps: 8,
        cues: ['הבטן נאספת לפני שהידיים יוצאות', 'הסנטר נשאר במקומו'],
      },
    ],
    adaptations: [ease.backrest, ease.smaller, ease.rest],
    stopIf: [warning.back, warning.pain, warning.dizzy],
  },
  {
    id: 'chair-spine-rotation',
    name: 'סיבובים לעמוד השדרה',
    category: 'chair',
    summary: 'סיבובים איטיים ומדודים שמחזירים לגב ולצוואר את הקלות שלהם.',
    equipment: ['stableChair'],
    level: 'easy',
    intensity: 'light',
    focusAreas: ['core', 'back', 'neck'],
    durationMinutes: 7,
    startPosition:
      'שבו זקופים במרכז המושב, הברכיים פונות קדימה, המרפקים כפופים מעט. עם אוסטאופורוזיס או אחרי שבר בחוליה, הישארו בסיבוב הקטן.',
    steps: [
      {
        title: 'התארכות עם הנשימה',
        instruction: 'שאפו והתארכו מעצם הזנב עד קודקוד הראש. נשפו והישארו גבוהים.',
        seconds: 30,
        cues: ['הסנטר מעט אסוף', 'המשקל שווה בין שני הצדדים'],
      },
      {
        title: 'סיבוב קטן',
        instruction: 'סובבו את החזה לצד אחד עד שהתנועה נעצרת מעצמה. חזרו למרכז והמשיכו לצד השני.',
        reps: 6,
        perSide: true,
        cues: ['הברכיים והאגן נשארים קדימה', 'נושפים בזמן הסיבוב'],
      },
      {
        title: 'הראש לצד',
        instruction: 'הטו את הראש לאט לצד אחד, עצרו לנשימה וחזרו למרכז. השאירו את הכתפיים שקטות.',
        reps: 6,
        perSide: true,
        cues: ['המבט רך ורגוע', 'בלי ללחוץ אל קצה הטווח'],
      },
      {
        title: 'סיבוב רחב יותר',
        instruction: 'חזרו לסיבוב הגו ולכו הפעם מעט רחוק יותר, רק אם נעים. הראש מסיים את התנועה.',
        reps: 5,
        perSide: true,
        cues: ['מתארכים בכל חזרה למרכז', 'המרפקים נעים עם החזה'],
      },
    ],
    adaptations: [ease.smaller, ease.holdSeat, ease.rest],
    stopIf: [warning.back, warning.neck, warning.numb, warning.dizzy],
  },
  {
    id: 'chair-side-support',
    name: 'צדי גוף חזקים',
    category: 'chair',
    summary: 'הטיות לצד וחזרה בשליטה, לשרירים שמחזיקים אתכם זקופים.',
    equipment: ['stableChair'],
    level: 'easy',
    intensity: 'light',
    focusAreas: ['core', 'back', 'shoulders'],
    durationMinutes: 7,
    startPosition:
      'שבו במרכז המושב, כפות הרגליים רחבות מעט מהאגן. יד אחת יכולה להחזיק בצד המושב לתמיכה.',
    steps: [
      {
        title: 'נשימה אל צדי הגוף',
        instruction: 'נשמו והרגישו איך שני צדי הצלעות מתרחבים. נשפו והתארכו דרך המותניים.',
        seconds: 30,
        cues: ['שני הצדדים ארוכים באותה מידה', 'הישיבה יציבה ושקטה'],
      },
      {
        title: 'הטיה קלה לצד',
        instruction:
          'הרימו יד אחת והטו את הגוף מעט לצד הנגדי. חזרו למרכז מכוח המותניים, לא בתנופה.',
        reps: 6,
        perSide: true,
        cues: ['החזה ממשיך לפנות קדימה', 'עצמות הישיבה לא מתרוממות'],
      },
      {
        title: 'הטיה ארוכה',
        instruction: 'חזרו על ההטיה והאריכו את היד מעל הראש. הישארו רגע, נשפו וחזרו לאט.',
        reps: 6,
        perSide: true,
        cues: ['הצוואר ממשיך את קו הגב', 'נושמים אל הצד הארוך'],
      },
      {
        title: 'הרמת יד וגו יציב',
        instruction: 'הרימו יד אחת לצד עד גובה הכתף, והשאירו את הגו במקום. הורידו לאט והחליפו.',
        reps: 6,
        perSide: true,
        cues: ['המותניים לא נשברות לצד', 'הכתף נשארת נמוכה'],
      },
    ],
    adaptations: [ease.holdSeat, ease.smaller, ease.armsLow],
    stopIf: [warning.back, warning.shoulder, warning.balance, warning.dizzy],
  },
  {
    id: 'chair-core-arm-stability',
    name: 'גו יציב, ידיים חופשיות',
    category: 'chair',
    summary: 'הידיים זזות לכל הכיוונים והגו נשאר רגוע: כך בונים יציבות ליום־יום.',
    equipment: ['stableChair'],
    level: 'beginner',
    intensity: 'light',
    focusAreas: ['core', 'back', 'shoulders', 'chest'],
    durationMinutes: 6,
    startPosition:
      'שבו בלי להישען, כפות הרגליים מונחות על הרצפה. אספו מעט את הבטן והניחו לידיים לנוח לצד הגוף.',
    steps: [
      {
        title: 'גלגול כתפיים רחב',
        instruction: 'גלגלו את הכתפיים לאחור במעגלים גדולים. הגו נשאר במקום והנשימה ממשיכה.',
        reps: 8,
        cues: ['הבטן אסופה בעדינות', 'המעגל מתחיל קדימה ומסתיים למטה'],
      },
      {
        title: 'יד אחר יד',
        instruction: 'הרימו יד אחת לצד והורידו, ואז את השנייה. נסו לא להעביר את המשקל מצד לצד.',
        reps: 8,
        perSide: true,
        cues: ['שתי עצמות הישיבה כבדות', 'המבט קדימה'],
      },
      {
        title: 'חתירה בלי גומייה',
        instruction: 'הושיטו את הידיים קדימה ומשכו את המרפקים לאחור. עצרו כשהשכמות מתקרבות זו לזו.',
        reps: 10,
        cues: ['הצלעות לא נפתחות קדימה', 'משחררים לאט'],
      },
      {
        title: 'פתיחת שתי הידיים',
        instruction:
          'הרימו את שתי הידיים לצדדים והורידו לאט. ככל שהידיים רחוקות יותר, שמרו על מרכז יציב יותר.',
        reps: 8,
        cues: ['נושפים בזמן ההרמה', 'הכתפיים למטה'],
      },
      {
        title: 'נשימה לסיום',
        instruction:
          'פתחו מעט את הידיים בשאיפה והורידו אותן בנשיפה. הרגישו את הגב נתמך מבפנים גם כשאין מאמץ.',
        seconds: 40,
        cues: ['השרירים רפויים, הישיבה גבוהה', 'הנשיפה ארוכה'],
      },
    ],
    adaptations: [ease.backrest, ease.oneArm, ease.fewer],
    stopIf: [warning.back, warning.shoulder, warning.pain, warning.dizzy],
  },
  {
    id: 'chair-core-knee-drive',
    name: 'ברכיים למעלה, בטן פעילה',
    category: 'chair',
    summary: 'אימון ישיבה ערני שמפעיל את הבטן ואת מכופפי הירך, עם זמן לנשום.',
    equipment: ['stableChair'],
    level: 'moderate',
    intensity: 'light',
    focusAreas: ['core', 'hips', 'legs'],
    durationMinutes: 8,
    startPosition:
      'שבו בחצי הקדמי של המושב, הגב זקוף והידיים מחזיקות קלות בצדי המושב. אחרי החלפת מפרק ירך הרימו ברך רק עד הגובה שאישרו לכם.',
    steps: [
      {
        title: 'איסוף הבטן',
        instruction: 'התארכו כלפי מעלה ואספו את הבטן עם הנשיפה. שחררו בשאיפה והתחילו שוב.',
        seconds: 30,
        cues: ['הגב לא נשען לאחור', 'האיסוף עדין, לא מקסימלי'],
      },
      {
        title: 'ברך לכיוון החזה',
        instruction: 'הרימו ברך אחת לכיוון החזה והורידו אותה בשליטה. החליפו רגל בקצב אחיד.',
        reps: 10,
        perSide: true,
        cues: ['הבטן נאספת לפני שהרגל עולה', 'כף הרגל נוחתת בשקט'],
      },
      {
        title: 'יישור הרגל',
        instruction: 'שלחו רגל אחת קדימה עד שהברך כמעט ישרה. עצרו לרגע והחזירו לרצפה.',
        reps: 8,
        perSide: true,
        cues: ['הגו לא נופל לאחור', 'הבהונות פונות למעלה'],
      },
      {
        title: 'ברך איטית',
        instruction: 'הרימו שוב ברך, הפעם נמוך ולאט מאוד. נסו להרגיש את הבטן עובדת לפני הרגל.',
        reps: 6,
        perSide: true,
        cues: ['שלוש ספירות למעלה, שלוש למטה', 'הכתפיים רגועות'],
      },
      {
        title: 'חזרה לנשימה',
        instruction: 'הניחו את שתי הרגליים ונשמו עד שהקצב נרגע. פתחו מעט את הידיים בכל שאיפה.',
        seconds: 40,
        cues: ['הדופק יורד בהדרגה', 'הבטן משוחררת'],
      },
    ],
    adaptations: [ease.backrest, ease.holdSeat, ease.smaller, ease.rest],
    stopIf: [warning.back, warning.chest, warning.pain, warning.balance, warning.dizzy],
  },
];
