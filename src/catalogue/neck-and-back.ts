import { careful, ease, warning } from './common-texts';
import type { WorkoutContent } from './workout-content';

export const neckAndBack: readonly WorkoutContent[] = [
  {
    id: 'chair-neck-release',
    name: 'הפסקה רכה לצוואר',
    category: 'chair',
    summary: 'הפסקה קצרה לצוואר שהביט במסך: הנהון, הטיה והרבה רוך.',
    equipment: ['stableChair'],
    level: 'beginner',
    intensity: 'light',
    focusAreas: ['neck', 'shoulders'],
    durationMinutes: 5,
    startPosition:
      'שבו עם גב נתמך וכפות רגליים על הרצפה. הניחו את הידיים על הירכיים והרפו את הלסת.',
    steps: [
      {
        title: 'נשימה אל הכתפיים',
        instruction: 'שאפו אל החזה והגב, ונשפו תוך כדי שהכתפיים יורדות. חזרו על כך בלי למהר.',
        seconds: 45,
        cues: ['השיניים לא נוגעות זו בזו', 'הלשון רפויה'],
      },
      {
        title: 'הנהון רך',
        instruction:
          'הורידו את הסנטר לאט לכיוון החזה והרימו אותו בחזרה. עצרו כשהמבט מעט מעל האופק.',
        reps: 6,
        cues: ['העורף מתארך בדרך למטה', 'בלי לזרוק את הראש לאחור'],
      },
      {
        title: 'אוזן אל הכתף',
        instruction: 'הטו את האוזן לכיוון הכתף והישארו נשימה אחת. חזרו למרכז והחליפו צד.',
        reps: 5,
        perSide: true,
        cues: ['הכתף לא באה לקראת האוזן', 'האף ממשיך לפנות קדימה'],
      },
      {
        title: 'גלגול כתפיים',
        instruction: 'גלגלו את הכתפיים לאחור ולמטה, ותנו לצוואר ליהנות מהמקום שנפתח.',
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
    summary: 'משיכות ופתיחות שמיישרות את הגב העליון אחרי שעות ליד שולחן.',
    equipment: ['stableChair'],
    level: 'easy',
    intensity: 'light',
    focusAreas: ['back', 'chest', 'shoulders'],
    durationMinutes: 6,
    startPosition: 'שבו זקופים, מעט רחוק מהמשענת. השאירו לפניכם ולצדדים מקום לידיים.',
    steps: [
      {
        title: 'נשימה אל בין השכמות',
        instruction: 'שאפו ושלחו את האוויר אל הגב העליון. נשפו ותנו לחזה להתרכך.',
        seconds: 45,
        cues: ['השכמות מתרחקות בשאיפה', 'הצוואר ארוך'],
      },
      {
        title: 'חתירה רחבה',
        instruction:
          'הושיטו את הידיים קדימה ומשכו את המרפקים לאחור. קרבו את השכמות לרגע אחד ושחררו.',
        reps: 10,
        cues: ['החזה נפתח, הצלעות לא בולטות', 'הכתפיים נמוכות'],
      },
      {
        title: 'דחיפה ועיגול',
        instruction: `דחפו את הידיים קדימה והרגישו את השכמות נפרדות. חזרו לחזה פתוח. ${careful.round}`,
        reps: 10,
        cues: ['הגב העליון מתעגל מעט', 'הסנטר אסוף בעדינות'],
      },
      {
        title: 'פתיחת ידיים',
        instruction:
          'פתחו את הידיים לצדדים בגובה נוח והורידו לאט. בכל פתיחה הרימו מעט את עצם החזה.',
        reps: 8,
        cues: ['כפות הידיים פונות קדימה', 'נושמים פנימה בפתיחה'],
      },
    ],
    adaptations: [ease.smaller, ease.armsLow, ease.rest],
    stopIf: [warning.shoulder, warning.back, warning.pain, warning.dizzy],
  },
  {
    id: 'chair-twist-side',
    name: 'סיבוב והטיה לגב',
    category: 'chair',
    summary: 'הגב פונה, נוטה ומתארך: שלוש תנועות שמספיקות ליום שלם.',
    equipment: ['stableChair'],
    level: 'easy',
    intensity: 'light',
    focusAreas: ['back', 'core', 'shoulders'],
    durationMinutes: 6,
    startPosition:
      'שבו במרכז המושב, הברכיים פונות קדימה וכפות הרגליים יציבות. הידיים חופשיות לנוע.',
    steps: [
      {
        title: 'התארכות',
        instruction: 'שאפו והתארכו דרך הקודקוד. נשפו והישארו גבוהים בלי להתאמץ.',
        seconds: 30,
        cues: ['עצמות הישיבה כבדות', 'הכתפיים רחבות'],
      },
      {
        title: 'סיבוב מהחזה',
        instruction: `כופפו את המרפקים, סובבו את החזה לצד אחד וחזרו למרכז. המשיכו לצד השני. ${careful.turn}`,
        reps: 6,
        perSide: true,
        cues: ['האגן לא מסתובב', 'הראש פונה אחרון'],
      },
      {
        title: 'הטיה עם יד מורמת',
        instruction: 'הרימו יד אחת מעל הראש והטו את הגוף לצד הנגדי. חזרו באותה דרך.',
        reps: 5,
        perSide: true,
        cues: ['הגוף נע כמו בין שני קירות', 'שני צדי הצוואר ארוכים'],
      },
      {
        title: 'לעלות ולשקוע',
        instruction: `כופפו את המרפקים והתארכו גבוה, ואז תנו לגב לשקוע ברכות. סיימו בישיבה זקופה. ${careful.round}`,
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
    summary: 'תנועת טאי צ׳י רכה שבה הידיים מובילות והצוואר רק מצטרף.',
    equipment: ['stableChair'],
    level: 'beginner',
    intensity: 'light',
    focusAreas: ['neck', 'shoulders', 'chest'],
    durationMinutes: 6,
    startPosition: 'שבו זקופים ורכים, הברכיים ברוחב האגן. דמיינו שהראש צף כמו פקק על המים.',
    steps: [
      {
        title: 'לצוף עם הנשימה',
        instruction: 'הידיים נפתחות מעט בשאיפה ושוקעות בנשיפה. הראש צף מעל הגוף ואין לו משקל.',
        seconds: 60,
        cues: ['המרפקים רכים', 'המבט רחוק ורגוע'],
      },
      {
        title: 'כנפיים נפתחות',
        instruction:
          'הרימו את שתי הידיים לצדדים כמו כנפיים, ותנו להן לרדת לאט. כל התנועה בנשימה אחת.',
        reps: 6,
        cues: ['פרקי הידיים מובילים', 'הכתפיים לא מתרוממות'],
      },
      {
        title: 'ראש על המים',
        instruction: 'תנו לראש לנטות לצד אחד כאילו גל מניע אותו. חזרו למרכז והמתינו לגל הבא.',
        reps: 5,
        perSide: true,
        cues: ['התנועה קטנה מהרגיל', 'העיניים נעות עם הראש'],
      },
      {
        title: 'כנף אחר כנף',
        instruction: 'הרימו יד אחת לצד והביטו אחריה. כשהיא יורדת, היד השנייה כבר מתעוררת.',
        reps: 6,
        perSide: true,
        cues: ['המעבר בין הידיים רצוף', 'הכתף נמוכה מהיד'],
      },
    ],
    adaptations: [ease.armsLow, ease.smaller, ease.eyes],
    stopIf: [warning.neck, warning.shoulder, warning.dizzy],
  },
];
