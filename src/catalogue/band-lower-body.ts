import { careful, ease, warning } from './common-texts';
import type { WorkoutContent } from './workout-content';

export const bandLowerBody: readonly WorkoutContent[] = [
  {
    id: 'band-knee-extend',
    name: 'יישור ברך נגד גומייה',
    category: 'bands',
    summary: 'חיזוק לקדמת הירך נגד ההתנגדות של הגומייה, בתנועה איטית ובשליטה, רגל אחר רגל.',
    equipment: ['stableChair', 'resistanceBand', 'bandAnchor'],
    level: 'easy',
    intensity: 'moderate',
    focusAreas: ['legs', 'hips'],
    durationMinutes: 6,
    startPosition:
      'עגנו את הגומייה לרגל האחורית של כיסא שצמוד לקיר, וכרכו את הקצה השני סביב הקרסול. שבו עמוק במושב והחזיקו בו משני הצדדים.',
    steps: [
      {
        title: 'בדיקת הגומייה והעיגון',
        instruction:
          'ודאו שהגומייה שלמה, שהלולאה לא מחליקה מהקרסול ושהכיסא לא זז. נשמו בנחת לפני שמתחילים.',
        seconds: 40,
        cues: ['הלולאה על הקרסול ולא על כף הרגל', 'הרגל משוחררת בתנוחת המוצא'],
      },
      {
        title: 'יישור הברך',
        instruction:
          'נשפו ויישרו את הברך נגד הגומייה, רק עד כמה שנוח. שאפו והחזירו את הרגל לאט. אחרי כל החזרות העבירו את הגומייה לרגל השנייה.',
        reps: 10,
        perSide: true,
        cues: ['הירך נשארת על המושב', 'הידיים מחזיקות במושב'],
      },
      {
        title: 'יישור עם עצירה',
        instruction:
          'יישרו את הברך והישארו שם שתי ספירות, בלי לעצור את הנשימה. הורידו בשליטה, ואל תתנו לגומייה למשוך את הרגל.',
        reps: 6,
        perSide: true,
        cues: ['הגב לא מתעגל', 'הברך לא ננעלת'],
      },
      {
        title: 'יישור קצר',
        instruction:
          'יישרו את הברך עד חצי הדרך. משם יישרו עוד מעט וחזרו לחצי, בתנועות קטנות ורכות, ואז עברו לרגל השנייה.',
        reps: 8,
        perSide: true,
        cues: ['הבהונות פונות למעלה'],
      },
      {
        title: 'צעידה משחררת',
        instruction:
          'הסירו את הגומייה לאט, בלי להקפיץ אותה. צעדו בישיבה, רגל אחר רגל, נמוך ובנחת, ותנו לברכיים לנוע בחופשיות.',
        seconds: 45,
        cues: ['הצעדים קלים ושקטים'],
      },
    ],
    adaptations: [ease.lightBand, ease.noBand, ease.smaller, ease.fewer],
    stopIf: [
      warning.effort,
      warning.band,
      warning.anchor,
      warning.knee,
      warning.cramp,
      warning.balance,
    ],
  },
  {
    id: 'band-hip-march',
    name: 'צעידה עם גומייה',
    category: 'bands',
    summary: 'צועדים בישיבה עם גומייה מעל הברכיים, ומחזקים את הירכיים ואת הבטן לקראת כל צעד.',
    equipment: ['stableChair', 'resistanceBand'],
    level: 'easy',
    intensity: 'moderate',
    focusAreas: ['hips', 'legs', 'core'],
    durationMinutes: 6,
    startPosition:
      'הצמידו את הכיסא לקיר ושבו זקופים בחצי הקדמי של המושב. כרכו את הגומייה סביב שתי הירכיים, מעט מעל הברכיים, והחזיקו בצדי המושב.',
    steps: [
      {
        title: 'בדיקת הגומייה',
        instruction:
          'ודאו שהגומייה שלמה, שטוחה על הירכיים ולא מחליקה אל הברכיים. שאפו, פתחו מעט את הידיים והתארכו.',
        seconds: 30,
        cues: ['הברכיים ברוחב האגן', 'הגומייה לא צובטת את העור'],
      },
      {
        title: 'הרמת ברך',
        instruction: `נשפו והרימו ברך אחת נגד הגומייה, והורידו אותה לאט. החליפו רגל בכל חזרה. ${careful.knee}`,
        reps: 10,
        perSide: true,
        cues: ['הגו לא נשען לאחור', 'הרגל השנייה דוחפת את הרצפה'],
      },
      {
        title: 'הרמה עם עצירה',
        instruction:
          'הרימו ברך ועצרו לשתי ספירות, כשהבטן אסופה והנשימה ממשיכה. הניחו את כף הרגל בשקט, והחליפו רגל.',
        reps: 6,
        perSide: true,
        cues: ['האגן נשאר ישר', 'הכתפיים רגועות'],
      },
      {
        title: 'צעידה רצופה',
        instruction:
          'צעדו ברצף ובקצב נמוך, רגל אחר רגל, נגד הגומייה. הרימו כל ברך רק עד הגובה שבו הגב עדיין זקוף.',
        seconds: 60,
        cues: ['הצעדים שווים בשני הצדדים', 'אם הנשימה מתקצרת, מאטים'],
      },
      {
        title: 'נשימה לסיום',
        instruction:
          'הסירו את הגומייה והניחו את שתי כפות הרגליים על הרצפה. נשמו, עם ידיים שנפתחות ויורדות, והרגישו את החום בירכיים.',
        seconds: 45,
        cues: ['הרגליים כבדות על הרצפה'],
      },
    ],
    adaptations: [ease.lightBand, ease.noBand, ease.holdSeat, ease.rest],
    stopIf: [warning.effort, warning.band, warning.back, warning.pain, warning.balance],
  },
  {
    id: 'band-ankle-press',
    name: 'דחיפת כף רגל נגד גומייה',
    category: 'bands',
    summary: 'לחיצות איטיות של כף הרגל נגד הגומייה, לשוקיים חזקות ולקרסוליים יציבים בהליכה.',
    equipment: ['stableChair', 'resistanceBand'],
    level: 'beginner',
    intensity: 'light',
    focusAreas: ['calves', 'legs'],
    durationMinutes: 5,
    startPosition:
      'שבו עם גב נתמך, בנעליים סגורות, והעבירו את הגומייה מתחת לחלק הקדמי של כף רגל אחת. החזיקו היטב בשני הקצוות, קרוב לירכיים.',
    steps: [
      {
        title: 'בדיקת הגומייה',
        instruction:
          'ודאו שהגומייה שלמה ויושבת מתחת לכרית כף הרגל, ולא מתחת לבהונות. משכו קלות לבדיקה, ונשמו נשימה רחבה.',
        seconds: 30,
        cues: ['הגומייה באמצע, לא נוטה לצד', 'הפנים לא בקו הגומייה'],
      },
      {
        title: 'דחיפת הבהונות',
        instruction:
          'שלחו את הרגל קדימה ולחצו את הבהונות נגד הגומייה, כמו על דוושה. החזירו לאט. אחרי כל החזרות הרפו את הגומייה והעבירו אותה לרגל השנייה.',
        reps: 12,
        perSide: true,
        cues: ['הברך מתיישרת לאט', 'הקרסול ישר, לא נוטה הצידה'],
      },
      {
        title: 'דחיפה עם עצירה',
        instruction:
          'לחצו את הבהונות קדימה והישארו שם שתי ספירות, בנשימה רגילה. החזירו לאט את כף הרגל אליכם, עד מתיחה קלה בשוק.',
        reps: 6,
        perSide: true,
        cues: ['הירך רפויה', 'החזרה איטית מהדחיפה'],
      },
      {
        title: 'צעדים קלים',
        instruction:
          'הניחו את הגומייה בצד וצעדו בישיבה, בקלילות ובלי התנגדות. גלגלו כל צעד מהעקב אל הבהונות.',
        seconds: 45,
        cues: ['הקרסוליים משוחררים'],
      },
    ],
    adaptations: [ease.lightBand, ease.noBand, ease.footDown],
    stopIf: [warning.band, warning.calf, warning.cramp],
  },
  {
    id: 'band-seated-hinge',
    name: 'הישענות עם גומייה',
    category: 'bands',
    summary:
      'לומדים להתכופף מהאגן עם גב ארוך, ומחזקים את הגב ואת הירכיים לקראת כל התכופפות ביום־יום.',
    equipment: ['stableChair', 'resistanceBand'],
    level: 'moderate',
    intensity: 'moderate',
    focusAreas: ['hips', 'back', 'legs', 'core'],
    durationMinutes: 5,
    startPosition:
      'הצמידו את הכיסא לקיר, שבו בחצי הקדמי של המושב ודרכו על הגומייה בשתי כפות הרגליים. החזיקו קצה בכל יד, ליד הברכיים.',
    steps: [
      {
        title: 'בדיקת הגומייה',
        instruction:
          'ודאו שהגומייה שלמה ושכפות הרגליים דורכות עליה היטב. נשמו שתי נשימות, והתארכו מהאגן ועד הראש.',
        seconds: 30,
        cues: ['אורך שווה בשני הצדדים', 'כל כף הרגל על הרצפה'],
      },
      {
        title: 'הזדקפות מהאגן',
        instruction: `כופפו את המרפקים והישענו מעט קדימה מהאגן, עם גב ישר. נשפו והזדקפו לאט נגד הגומייה. ${careful.lean}`,
        reps: 8,
        cues: ['הכיפוף באגן ולא במותן', 'הרגליים לא זזות מהגומייה'],
      },
      {
        title: 'הזדקפות והחזקה',
        instruction:
          'הישענו מעט קדימה עם גב ישר, הזדקפו והישארו כך שתי ספירות. המשיכו לנשום, וחזרו קדימה לאט ובשליטה.',
        reps: 6,
        cues: ['החזה נשאר רחב', 'הצוואר ממשיך את קו הגב'],
      },
      {
        title: 'הזדקפות בלי גומייה',
        instruction:
          'הניחו את הגומייה. הישענו מעט קדימה מהאגן עם הנשיפה, והזדקפו עם השאיפה, בתנועה קטנה ורכה.',
        seconds: 40,
        cues: ['הרגליים דוחפות את הרצפה', 'התנועה נעימה עד הסוף'],
      },
      {
        title: 'נשימה לסיום',
        instruction:
          'החליקו לאחור עד שהמשענת תומכת בגב. שאפו ופתחו מעט את הידיים, נשפו, ותנו לגב ולבטן להתרפות.',
        seconds: 40,
        cues: ['הכתפיים נשענות לאחור'],
      },
    ],
    adaptations: [ease.lightBand, ease.noBand, ease.smaller, ease.rest],
    stopIf: [warning.effort, warning.band, warning.back, warning.balance],
  },
  {
    id: 'band-hip-open-side',
    name: 'פתיחת ירך עם גומייה',
    category: 'bands',
    summary: 'מחזקים עם גומייה את צדי הירכיים, השרירים ששומרים עליכם יציבים בכל צעד ובכל מדרגה.',
    equipment: ['stableChair', 'resistanceBand'],
    level: 'easy',
    intensity: 'moderate',
    focusAreas: ['hips', 'legs'],
    durationMinutes: 6,
    startPosition:
      'שבו זקופים, כפות הרגליים ברוחב האגן, וכרכו את הגומייה סביב שתי הירכיים, מעט מעל הברכיים. היא צריכה להיות מתוחה רק קלות.',
    steps: [
      {
        title: 'בדיקת הגומייה',
        instruction:
          'ודאו שהגומייה שלמה, שטוחה ולא מתגלגלת על הירכיים. נשמו, והרגישו את המשקל מתחלק שווה על המושב.',
        seconds: 30,
        cues: ['הברכיים מול כפות הרגליים', 'הגומייה לא לוחצת'],
      },
      {
        title: 'רגל לצד',
        instruction:
          'הרימו מעט רגל אחת והניחו אותה החוצה, נגד הגומייה. חזרו לאט למרכז, כשהרגל השנייה נשארת נטועה, והחליפו רגל.',
        reps: 10,
        perSide: true,
        cues: ['האגן לא נוטה', 'הברך פונה לכיוון הבהונות'],
      },
      {
        title: 'לצד ולעצור',
        instruction:
          'הניחו רגל אחת החוצה והחזיקו אותה שם שתי ספירות נגד הגומייה, בנשימה רגילה. חזרו בשליטה והחליפו רגל.',
        reps: 6,
        perSide: true,
        cues: ['האגן יציב על המושב', 'הברך לא נמשכת פנימה'],
      },
      {
        title: 'צעדים לצדדים',
        instruction:
          'פתחו רגל אחת לצד, החזירו אותה ופתחו את השנייה. מצאו קצב אחיד, כמו צעדי ריקוד קטנים בישיבה.',
        seconds: 40,
        cues: ['כל צעד נוחת בשקט', 'הגב נשאר זקוף'],
      },
      {
        title: 'נשימה לסיום',
        instruction:
          'הסירו את הגומייה ותנו לברכיים לנוח במקום שנוח להן. שאפו ופתחו מעט את הידיים, נשפו והרפו את האגן.',
        seconds: 45,
        cues: ['הרגליים רפויות הצידה'],
      },
    ],
    adaptations: [ease.lightBand, ease.noBand, ease.holdSeat],
    stopIf: [warning.effort, warning.band, warning.pain, warning.knee, warning.balance],
  },
];
