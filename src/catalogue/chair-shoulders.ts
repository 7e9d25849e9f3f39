import { careful, ease, warning } from './common-texts';
import type { WorkoutContent } from './workout-content';

export const chairShoulders: readonly WorkoutContent[] = [
  {
    id: 'chair-shoulder-release',
    name: 'שחרור לכתפיים תפוסות',
    category: 'chair',
    summary: 'גלגולים, משיכות והטיות עדינות שמרפים את הכתפיים והצוואר אחרי ישיבה ארוכה.',
    equipment: ['stableChair'],
    level: 'beginner',
    intensity: 'light',
    focusAreas: ['neck', 'shoulders', 'back'],
    durationMinutes: 6,
    startPosition:
      'שבו קרוב למשענת, כפות הרגליים מונחות על הרצפה. הניחו את הידיים על הירכיים ותנו לכתפיים לרדת.',
    steps: [
      {
        title: 'גלגול כתפיים לאחור',
        instruction:
          'הרימו את הכתפיים מעט, קחו אותן לאחור והורידו. שמרו על מעגל איטי ורציף, והמשיכו לנשום.',
        reps: 8,
        cues: ['המרפקים נגררים אחרי הכתפיים', 'הצוואר ארוך לאורך כל המעגל'],
      },
      {
        title: 'קירוב שכמות',
        instruction:
          'הושיטו את הידיים לפניכם ומשכו את המרפקים לאחור, עד שהשכמות מתקרבות זו לזו. החזירו את הידיים לאט.',
        reps: 10,
        cues: ['החזה נפתח בלי להקשית את הגב', 'הכתפיים רחוקות מהאוזניים'],
      },
      {
        title: 'הטיית הצוואר לצד',
        instruction: 'הטו את הראש לצד אחד עד שתרגישו מתיחה קלה. הישארו לנשימה אחת וחזרו למרכז.',
        reps: 5,
        perSide: true,
        cues: ['הכתף הנגדית נשארת כבדה', 'בלי למשוך את הראש ביד'],
      },
      {
        title: 'הנהון איטי',
        instruction:
          'הורידו את הסנטר לכיוון החזה בנשיפה, והרימו את הראש בעדינות בשאיפה. המשיכו בקצב הנשימה.',
        seconds: 40,
        cues: ['המבט עולה רק מעט מעל האופק', 'הלסת רפויה'],
      },
      {
        title: 'נשימה שפותחת את החזה',
        instruction:
          'פתחו את הידיים מעט לצדדים בשאיפה, ותנו להן לרדת בנשיפה. עם כל נשיפה הרפו עוד קצת.',
        seconds: 45,
        cues: ['הנשיפה ארוכה מהשאיפה', 'הידיים כבדות ורכות'],
      },
    ],
    adaptations: [ease.smaller, ease.backrest, ease.rest],
    stopIf: [warning.pain, warning.neck, warning.numb, warning.dizzy],
  },
  {
    id: 'chair-shoulder-open',
    name: 'כתפיים נפתחות',
    category: 'chair',
    summary: 'רצף קצר שמרחיב את החזה ומזכיר לכתפיים לאן הן שייכות.',
    equipment: ['stableChair'],
    level: 'beginner',
    intensity: 'light',
    focusAreas: ['shoulders', 'chest', 'back'],
    durationMinutes: 5,
    startPosition:
      'שבו במרכז המושב, הגב זקוף והברכיים ברוחב האגן. השאירו לשתי הידיים מקום לנוע לצדדים.',
    steps: [
      {
        title: 'נשימה רחבה',
        instruction:
          'שאפו והרחיבו את הצלעות לצדדים, נשפו והרפו. תנו לידיים להיפתח מעט עם כל שאיפה.',
        seconds: 60,
        cues: ['האוויר ממלא גם את הגב', 'הכתפיים לא עולות עם השאיפה'],
      },
      {
        title: 'פתיחת ידיים לצדדים',
        instruction: 'הרימו את שתי הידיים לצדדים עד קצת מעל גובה הכתפיים. הורידו אותן לאט ובשליטה.',
        reps: 8,
        cues: ['המרפקים כמעט ישרים', 'עוצרים לפני שהכתפיים מתכווצות'],
      },
      {
        title: 'משיכת מרפקים לאחור',
        instruction:
          'שלחו את הידיים קדימה, כפות הידיים זו מול זו. משכו את המרפקים לאחור לאורך הגוף וחזרו.',
        reps: 10,
        cues: ['המרפקים קרובים לצלעות', 'החזה מתקדם, הבטן אסופה'],
      },
      {
        title: 'גלגול לסיום',
        instruction: 'גלגלו את הכתפיים לאחור במעגלים קטנים. בכל מעגל הורידו אותן קצת יותר לאט.',
        reps: 6,
        cues: ['המעגל עגול ושקט', 'נושפים בדרך למטה'],
      },
    ],
    adaptations: [ease.armsLow, ease.smaller, ease.rest],
    stopIf: [warning.shoulder, warning.pain, warning.dizzy],
  },
  {
    id: 'chair-shoulder-raises',
    name: 'הרמות ידיים בישיבה',
    category: 'chair',
    summary: 'מרימים יד אחת, אחר כך שתיים, ובונים כוח בכתפיים בלי משקולות.',
    equipment: ['stableChair'],
    level: 'easy',
    intensity: 'light',
    focusAreas: ['shoulders', 'arms'],
    durationMinutes: 7,
    startPosition: 'שבו זקופים ובלי להישען, כפות הרגליים מונחות על הרצפה. הידיים תלויות לצד הגוף.',
    steps: [
      {
        title: 'הרמת יד אחת',
        instruction: 'הרימו יד אחת לצד, לא גבוה, והורידו לאט. החליפו יד בכל חזרה ושמרו על גו יציב.',
        reps: 8,
        perSide: true,
        cues: ['הגוף לא נוטה אל היד שעולה', 'האגודל מוביל את התנועה'],
      },
      {
        title: 'הרמה קלה לשני הצדדים',
        instruction:
          'הרימו את שתי הידיים יחד עד מתחת לגובה הכתפיים. עצרו לרגע, ואז הורידו בלי להפיל.',
        reps: 10,
        cues: ['שתי הידיים עולות באותו קצב', 'הצוואר נשאר ארוך ורפוי'],
      },
      {
        title: 'כפיפת מרפקים',
        instruction: 'כופפו את המרפקים והביאו את כפות הידיים לכיוון הכתפיים. יישרו לאט עד למטה.',
        reps: 12,
        cues: ['המרפקים נשארים ליד הגוף', 'פרק כף היד ישר'],
      },
      {
        title: 'הרמה רחבה',
        instruction: 'הרימו את הידיים לצדדים עד גובה הכתפיים או מעט מעליו. הורידו בשלוש ספירות.',
        reps: 6,
        cues: ['נושפים בזמן ההרמה', 'עוצרים אם הכתפיים עולות לאוזניים'],
      },
      {
        title: 'נשימה ושחרור',
        instruction: 'פתחו מעט את הידיים בשאיפה, ותנו להן לרדת בנשיפה. בכל נשיפה שחררו את האצבעות.',
        seconds: 40,
        cues: ['הידיים כבדות יותר מנשימה לנשימה'],
      },
    ],
    adaptations: [ease.oneArm, ease.armsLow, ease.fewer],
    stopIf: [warning.shoulder, warning.pain, warning.numb, warning.dizzy],
  },
  {
    id: 'chair-shoulder-press',
    name: 'דחיפות ומשיכות בכיסא',
    category: 'chair',
    summary: 'דחיפה קדימה ומשיכה לאחור, בקצב שלכם, לכתפיים ולזרועות חזקות.',
    equipment: ['stableChair'],
    level: 'easy',
    intensity: 'light',
    focusAreas: ['shoulders', 'chest', 'back', 'arms'],
    durationMinutes: 6,
    startPosition:
      'שבו זקופים במרכז המושב, כפות הרגליים לוחצות בעדינות לרצפה. המרפקים מכופפים והידיים לפני החזה.',
    steps: [
      {
        title: 'כפיפת מרפקים לחימום',
        instruction: 'כופפו את המרפקים והרימו את הידיים לכיוון הכתפיים. יישרו לאט וחזרו שוב.',
        reps: 8,
        cues: ['הכתפיים נשארות במקום', 'התנועה חלקה, בלי תנופה'],
      },
      {
        title: 'דחיפה קדימה',
        instruction:
          'דחפו את כפות הידיים קדימה כאילו אתם פותחים דלת כבדה. החזירו אותן לאט אל החזה.',
        reps: 10,
        cues: ['נושפים בזמן הדחיפה', 'המרפקים לא ננעלים'],
      },
      {
        title: 'משיכה לאחור',
        instruction: 'משכו את המרפקים לאחור כאילו אתם חותרים. קרבו את השכמות, ואז שחררו קדימה.',
        reps: 10,
        cues: ['הסנטר מקביל לרצפה', 'הגו לא נע קדימה ואחורה'],
      },
      {
        title: 'דחיפה איטית',
        instruction: 'דחפו שוב קדימה, הפעם בארבע ספירות. חזרו באותו קצב והחזיקו את הבטן אסופה.',
        reps: 8,
        cues: ['הגב לא נשען לאחור', 'שתי הידיים מגיעות יחד'],
      },
      {
        title: 'גלגול משחרר',
        instruction: 'גלגלו את הכתפיים לאחור ולמטה. תנו לזרועות להתנדנד חופשי ולעייפות להתפזר.',
        reps: 6,
        cues: ['הנשימה חוזרת לקצב רגוע'],
      },
    ],
    adaptations: [ease.oneArm, ease.smaller, ease.fewer, ease.rest],
    stopIf: [warning.shoulder, warning.chest, warning.pain, warning.dizzy],
  },
  {
    id: 'chair-shoulder-reach',
    name: 'הושטות לצד ולמעלה',
    category: 'chair',
    summary: 'הושטות ארוכות שמרחיבות את צדי הגוף ומשחררות את הגב והכתפיים.',
    equipment: ['stableChair'],
    level: 'easy',
    intensity: 'light',
    focusAreas: ['shoulders', 'back', 'core'],
    durationMinutes: 5,
    startPosition:
      'שבו באמצע המושב, שתי עצמות הישיבה נשענות באופן שווה. כפות הרגליים מעט רחבות מהאגן.',
    steps: [
      {
        title: 'הושטת יד לצד',
        instruction: 'הרימו יד אחת לצד והתארכו דרך קצות האצבעות. הורידו לאט והמשיכו ביד השנייה.',
        reps: 6,
        perSide: true,
        cues: ['האגן נשאר במקום', 'מושיטים בלי להרים את הכתף'],
      },
      {
        title: 'קשת מעל הראש',
        instruction: 'הרימו יד אחת מעל הראש והטו את הגוף לצד הנגדי. חזרו למרכז לפני שמחליפים צד.',
        reps: 5,
        perSide: true,
        cues: ['המשקל נשאר על שתי עצמות הישיבה', 'נושמים אל הצד שנפתח'],
      },
      {
        title: 'סיבוב עם מרפקים מכופפים',
        instruction: `כופפו את המרפקים לצד הגוף וסובבו את הגו בעדינות לצד אחד. חזרו והחליפו. ${careful.turn}`,
        reps: 5,
        perSide: true,
        cues: ['הברכיים ממשיכות לפנות קדימה', 'מתארכים לפני שמסובבים'],
      },
      {
        title: 'נשימה גדולה',
        instruction:
          'פתחו את הידיים לצדדים עם השאיפה והורידו אותן עם הנשיפה. תנו לגוף להתרומם ולשקוע.',
        seconds: 45,
        cues: ['אין צורך לעצור את הנשימה', 'הפנים רכות'],
      },
    ],
    adaptations: [ease.holdSeat, ease.armsLow, ease.smaller],
    stopIf: [warning.shoulder, warning.back, warning.balance, warning.dizzy],
  },
];
