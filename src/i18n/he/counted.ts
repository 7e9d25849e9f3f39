import { common } from './common';
import { foodLibrary } from './food-library';
import { friends } from './friends';
import { labs } from './labs';
import { meal } from './meal';
import { sleep } from './sleep';
import { smoking } from './smoking';
import { stepsDashboard } from './steps-dashboard';
import { uiJournal } from './ui-journal';
import { workout } from './workout';

/**
 * Singular and plural of every counted noun. The texts of the other files use the plural, such as
 * "{days} ימים", which `fill` replaces by the singular when the number is 1.
 */
export const nouns = {
  steps: { one: 'צעד אחד', many: common.steps },
  seconds: { one: 'שנייה אחת', many: sleep.secondsUnit },
  minutes: { one: 'דקה אחת', many: common.minutes },
  hours: { one: 'שעה אחת', many: sleep.trendUnit },
  days: { one: 'יום אחד', many: stepsDashboard.daysUnit },
  nights: { one: 'לילה אחד', many: 'לילות' },
  products: { one: 'מוצר אחד', many: foodLibrary.productsCount },
  meals: { one: 'ארוחה אחת', many: 'ארוחות' },
  ingredients: { one: 'מרכיב אחד', many: meal.ingredientsCount },
  cigarettes: { one: smoking.todayUnitOne, many: smoking.todayUnit },
  workouts: { one: 'אימון אחד', many: 'אימונים' },
  repetitions: { one: 'חזרה אחת', many: workout.repsUnit },
  stages: { one: 'שלב אחד', many: workout.stepsCount },
  awakenings: { one: 'יקיצה אחת', many: 'יקיצות' },
  friends: { one: 'חבר אחד', many: friends.memberCount },
  markers: { one: 'מדד אחד', many: labs.markers },
  labPoints: { one: 'נקודת מדידה אחת', many: uiJournal.measurements },
  measurements: { one: 'מדידה אחת', many: 'מדידות' },
} satisfies Record<string, { one: string; many: string }>;

/** Phrases in which other words change with the number as well. "#" is the placeholder. */
const sentences = {
  '# ימים שנרשמו': 'יום אחד שנרשם',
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

/** Plural phrases with their singular. Longer phrases come first, since the first match is used. */
export const singulars: readonly (readonly [many: string, one: string])[] = [
  ...Object.entries(sentences),
  ...Object.values(nouns).map(({ many, one }) => [`# ${many}`, one] as const),
];
