/** The example person, whose weight and supplements are shown to whoever has not signed in. */

export const DEMO_OWNER_ID = 'demo-user';
export const DEMO_GROUP_ID = 'demo-group';

export const DEMO_GROUP_GOAL = { unitKey: 'workouts', target: 24, achieved: 18 };

export const groupGoal = () => DEMO_GROUP_GOAL;

export const DEMO_PROFILE = {
  displayName: 'אבנר',
  ageYears: 58,
  physiologicalSex: 'male',
  heightCm: 176,
  heightMeasuredAt: '2026-01-10',
  weightKg: 82,
  weightMeasuredAt: '2026-09-06',
  activityLevel: 'low',
  trainingPattern: 'gentle',
  goal: 'habits',
  equipment: ['stableChair', 'resistanceBand'],
};

export const DEMO_SUPPLEMENTS = [
  {
    id: 'demo-supp-1',
    name: 'ויטמין D',
    timingKey: 'morning',
    instruction: 'לפי הוראת רופא המשפחה',
    reminderTime: '08:30',
  },
  {
    id: 'demo-supp-2',
    name: 'מגנזיום',
    timingKey: 'evening',
    instruction: 'בערב, אחרי ארוחה',
    reminderTime: '21:00',
  },
];
