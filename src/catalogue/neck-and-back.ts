import { careful, ease, warning } from './common-texts';
import type { WorkoutContent } from './workout-content';

export const neckAndBack: readonly WorkoutContent[] = [
  {
    id: 'chair-neck-release',
    name: 'הפסקה רכה לצוואר',
    category: 'chair',
    summary: 'הפסקה קצרה לצוואר שרכן שעות אל המסך: הנהון, הטיה לצדדים וגלגול רך של הכתפיים.',
    equipment: ['stableChair'],
    level: 'beginner',
    intensity: 'light',
    focusAreas: ['neck', 'shoulders'],
    durationMinutes: 5,
    startPosition:
      'שבו עם גב נתמך, כפות הרגליים על הרצפה והידיים על הירכיים. הרפו את הלסת, והביטו אל נקודה רחוקה בגובה העיניים.',
    steps: [
      {
        title: 'נשימה אל הכתפיים',
        instruction:
          'שאפו אל החזה ואל הגב, ותנו לידיים להתרחק מעט מהגוף. נשפו לאט, והרגישו את הכתפיים יורדות ומפנות מקום לצוואר.',
        seconds: 45,
        cues: ['השיניים לא נוגעות זו בזו', 'הלשון רפויה'],
      },
      {
        title: 'הנהון רך',
        instruction:
          'הורידו לאט את הסנטר לכיוון החזה, עד שהעורף מתארך. הרימו את הראש בחזרה, ועצרו כשהמבט רק מעט מעל האופק.',
        reps: 6,
        cues: ['הכתפיים לא נעות עם הראש', 'בלי לזרוק את הראש לאחור'],
      },
      {
        title: 'אוזן אל הכתף',
        instruction:
          'הטו את האוזן לכיוון הכתף והישארו שם נשימה שלמה. המתיחה קלה, ולא כואבת. חזרו למרכז והחליפו צד.',
        reps: 5,
        perSide: true,
        cues: ['הכתף לא באה לקראת האוזן', 'האף ממשיך לפנות קדימה'],
      },
      {
        title: 'גלגול כתפיים',
        instruction:
          'גלגלו את הכתפיים לאחור ולמטה, עם מרפקים רכים שנפתחים לצדדים. הצוואר רק נהנה מהמקום שהתפנה.',
        reps: 8,
        cues: ['המעגלים איטיים', 'הראש צף מעל הכתפיים'],
      },
    ],
    adaptations: [ease.smaller, ease.backrest, ease.eyes],
    stopIf: [warning.neck, warning.numb, warning.dizzy],
  },
  {
    id: 'chair-upper-back-open',
    name: 'גב עליון פתוח',
    category: 'chair',
    summary: 'משיכות, דחיפות ופתיחות רחבות, שמיישרות את הגב העליון אחרי שעות של רכינה מעל שולחן.',
    equipment: ['stableChair'],
    level: 'easy',
    intensity: 'light',
    focusAreas: ['back', 'chest', 'shoulders'],
    durationMinutes: 6,
    startPosition:
      'שבו זקופים, מעט רחוק מהמשענת, וכפות הרגליים על הרצפה. בדקו שיש לידיים מקום להתיישר לפניכם וגם לצדדים.',
    steps: [
      {
        title: 'נשימה אל בין השכמות',
        instruction:
          'שאפו, פתחו מעט את הידיים ושלחו את האוויר אל הגב העליון, בין השכמות. נשפו, ותנו לחזה ולידיים לרדת ברכות.',
        seconds: 45,
        cues: ['השכמות מתרחקות בשאיפה', 'הצוואר ארוך'],
      },
      {
        title: 'חתירה רחבה',
        instruction:
          'הושיטו את הידיים קדימה, ומשכו את המרפקים לאחור ומעט לצדדים. קרבו את השכמות לספירה אחת, ושחררו לאט קדימה.',
        reps: 10,
        cues: ['החזה נפתח, הצלעות לא בולטות', 'הכתפיים נמוכות'],
      },
      {
        title: 'דחיפה ועיגול',
        instruction: `נשפו ודחפו את הידיים קדימה, עד שהשכמות מתרחקות והגב העליון מתעגל מעט. שאפו וחזרו לחזה פתוח. ${careful.round}`,
        reps: 10,
        cues: ['הכתפיים לא עולות לאוזניים', 'הסנטר אסוף בעדינות'],
      },
      {
        title: 'פתיחת ידיים',
        instruction:
          'שאפו ופתחו את הידיים לצדדים, מתחת לגובה הכתפיים, כשעצם החזה עולה מעט. נשפו והורידו אותן לאט לצד הגוף.',
        reps: 8,
        cues: ['כפות הידיים פונות קדימה', 'הגב התחתון לא מתקשת'],
      },
    ],
    adaptations: [ease.smaller, ease.armsLow, ease.rest],
    stopIf: [warning.shoulder, warning.back, warning.pain, warning.dizzy],
  },
  {
    id: 'chair-twist-side',
    name: 'סיבוב והטיה לגב',
    category: 'chair',
    summary: 'הגב פונה לצדדים, נוטה ומתארך: שלוש תנועות פשוטות שמרעננות אותו באמצע יום של ישיבה.',
    equipment: ['stableChair'],
    level: 'easy',
    intensity: 'light',
    focusAreas: ['back', 'core', 'shoulders'],
    durationMinutes: 6,
    startPosition:
      'שבו במרכז המושב, הברכיים פונות קדימה וכפות הרגליים יציבות על הרצפה. השאירו לידיים מקום, גם לצדדים וגם מעל הראש.',
    steps: [
      {
        title: 'התארכות',
        instruction:
          'שאפו ותנו לגוף לצמוח כלפי מעלה, בזמן שהידיים נפתחות מעט. נשפו, הורידו אותן ושמרו על הגובה בלי להתאמץ.',
        seconds: 30,
        cues: ['עצמות הישיבה כבדות', 'הכתפיים רחבות'],
      },
      {
        title: 'סיבוב מהחזה',
        instruction: `כופפו את המרפקים, וסובבו את החזה לצד אחד עם הנשיפה. חזרו למרכז עם השאיפה, והמשיכו לצד השני. ${careful.turn}`,
        reps: 6,
        perSide: true,
        cues: ['האגן לא מסתובב', 'הראש פונה אחרון'],
      },
      {
        title: 'הטיה עם יד מורמת',
        instruction:
          'הרימו יד אחת לצד ולמעלה, והטו את הגוף לצד הנגדי עד מתיחה קלה לאורך המותן. חזרו באותה דרך והחליפו יד.',
        reps: 5,
        perSide: true,
        cues: ['הגוף נע כמו בין שני קירות', 'שני צדי הצוואר ארוכים'],
      },
      {
        title: 'לעלות ולשקוע',
        instruction: `כופפו את המרפקים והתארכו גבוה עם השאיפה. נשפו, ותנו לגב לשקוע ברכות לישיבה נוחה. ${careful.round}`,
        reps: 8,
        cues: ['התנועה רציפה', 'הנשימה מובילה'],
      },
    ],
    adaptations: [ease.smaller, ease.holdSeat, ease.rest],
    stopIf: [warning.back, warning.shoulder, warning.balance, warning.dizzy],
  },
  {
    id: 'taichi-neck-flow',
    name: 'זרימה לצוואר ולכתפיים',
    category: 'seatedTaiChi',
    summary: 'תנועת טאי צ׳י רכה ואיטית, שבה הידיים מובילות והצוואר רק מצטרף אליהן, בלי מאמץ.',
    equipment: ['stableChair'],
    level: 'beginner',
    intensity: 'light',
    focusAreas: ['neck', 'shoulders', 'chest'],
    durationMinutes: 6,
    startPosition:
      'שבו זקופים ורכים, הברכיים ברוחב האגן וכפות הרגליים על הרצפה. דמיינו שהראש צף מעל הכתפיים, כמו פקק על פני המים.',
    steps: [
      {
        title: 'לצוף עם הנשימה',
        instruction:
          'תנו לידיים להיפתח מעט לצדדים עם השאיפה, ולשקוע בחזרה עם הנשיפה. הראש צף מעל הגוף, והצוואר לא מחזיק דבר.',
        seconds: 60,
        cues: ['המרפקים רכים', 'המבט רחוק ורגוע'],
      },
      {
        title: 'כנפיים נפתחות',
        instruction:
          'שאפו והרימו את שתי הידיים לצדדים כמו כנפיים, עד גובה הכתפיים. נשפו ותנו להן לרדת לאט, עד שהן נוגעות בירכיים.',
        reps: 6,
        cues: ['פרקי הידיים מובילים', 'הכתפיים לא מתרוממות'],
      },
      {
        title: 'ראש על המים',
        instruction:
          'תנו לראש לנטות לצד אחד, כאילו גל קטן מניע אותו. חכו שם נשימה אחת, חזרו למרכז והמתינו לגל שיבוא מהצד השני.',
        reps: 5,
        perSide: true,
        cues: ['התנועה קטנה מהרגיל', 'העיניים נעות עם הראש'],
      },
      {
        title: 'כנף אחר כנף',
        instruction:
          'הרימו יד אחת לצד, מתחת לגובה הכתף, ולוו אותה במבט. כשהיא יורדת, היד השנייה כבר מתחילה לעלות.',
        reps: 6,
        perSide: true,
        cues: ['המעבר בין הידיים רצוף', 'הכתף לא עולה עם היד'],
      },
    ],
    adaptations: [ease.armsLow, ease.smaller, ease.eyes],
    stopIf: [warning.neck, warning.shoulder, warning.dizzy],
  },
];
