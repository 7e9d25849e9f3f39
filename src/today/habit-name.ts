import { he } from '@/i18n/he';
import type { ScoreComponent } from '@/store/scoring';

export const nameOfHabit = ({ key }: ScoreComponent): string =>
  key.endsWith('review-plan') ? he.habit.reviewPlan : he.habit.daySummary;
