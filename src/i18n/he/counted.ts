/**
 * What the application counts. The sentences of the other files speak of many ("{days} ימים");
 * these are the words for one of them, and for two where there is one.
 */
export const nouns = {
  steps: { one: 'צעד אחד', many: 'צעדים' },
  seconds: { one: 'שנייה אחת', many: 'שניות' },
  minutes: { one: 'דקה אחת', many: 'דקות' },
  hours: { one: 'שעה אחת', two: 'שעתיים', many: 'שעות' },
  days: { one: 'יום אחד', two: 'יומיים', many: 'ימים' },
  nights: { one: 'לילה אחד', many: 'לילות' },
  weeks: { one: 'שבוע אחד', two: 'שבועיים', many: 'שבועות' },
  months: { one: 'חודש אחד', two: 'חודשיים', many: 'חודשים' },
  years: { one: 'שנה אחת', two: 'שנתיים', many: 'שנים' },
  times: { one: 'פעם אחת', two: 'פעמיים', many: 'פעמים' },
  cups: { one: 'כוס אחת', many: 'כוסות' },
  products: { one: 'מוצר אחד', many: 'מוצרים' },
  meals: { one: 'ארוחה אחת', many: 'ארוחות' },
  ingredients: { one: 'מרכיב אחד', many: 'מרכיבים' },
  cigarettes: { one: 'סיגריה אחת', many: 'סיגריות' },
  workouts: { one: 'אימון אחד', many: 'אימונים' },
  exercises: { one: 'תרגיל אחד', many: 'תרגילים' },
  repetitions: { one: 'חזרה אחת', many: 'חזרות' },
  stages: { one: 'שלב אחד', many: 'שלבים' },
  awakenings: { one: 'יקיצה אחת', many: 'יקיצות' },
  friends: { one: 'חבר אחד', many: 'חברים' },
  markers: { one: 'מדד אחד', many: 'מדדים' },
  labPoints: { one: 'נקודת מדידה אחת', many: 'נקודות מדידה' },
  measurements: { one: 'מדידה אחת', many: 'מדידות' },
} satisfies Record<string, { one: string; two?: string; many: string }>;

/** Where more than the noun goes with the number. "#" is the number. */
const sentences = {
  '# ימים שנרשמו': 'יום אחד שנרשם',
  '# ימים תקפים': 'יום תקף אחד',
  '# ארוחות שנרשמו': 'ארוחה אחת שנרשמה',
  'עברו # דקות': 'עברה דקה אחת',
  'עוברות # דקות': 'עוברת דקה אחת',
  'פוענחו # דקות': 'פוענחה דקה אחת',
  '# דקות נמדדו': 'דקה אחת נמדדה',
  '# דקות לא נמדדו': 'דקה אחת לא נמדדה',
  '# דקות במחזור הזה לא נמדדו': 'דקה אחת במחזור הזה לא נמדדה',
  '# דקות שקטות': 'דקה שקטה אחת',
  '# שעות שינה משוערות': 'שעת שינה משוערת אחת',
  '# יקיצות משוערות': 'יקיצה משוערת אחת',
  '# יקיצות שזוהו': 'יקיצה אחת שזוהתה',
  'נשמרו # אירועי קול': 'נשמר אירוע קול אחד',
  'יתאמנו # שלבים': 'יתאמן שלב אחד',
  'רישום ב-# מתוך {total} ימים': 'רישום ביום אחד מתוך {total} ימים',
  '# מתוך {total} ימים עם מדידה הגיעו ליעד': 'יום אחד מתוך {total} ימים עם מדידה הגיע ליעד',
};

/** How sentences for many speak of one, the longer ones first. */
export const ones: readonly (readonly [many: string, one: string])[] = [
  ...Object.entries(sentences),
  ...Object.values(nouns).map(({ many, one }) => [`# ${many}`, one] as const),
];
