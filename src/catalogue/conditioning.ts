import { conditioningWorkout as texts } from '@/i18n/he/conditioning-workout';
import type { WorkoutContent } from './workout-content';

/** The steps' texts are in the dictionary; this list has their durations. */
const stepSeconds = [45, 50, 50, 45, 35];

const burpees: WorkoutContent = {
  id: 'conditioning-burpees',
  name: texts.name,
  category: 'conditioning',
  summary: texts.summary,
  equipment: ['none'],
  level: 'moderate',
  intensity: 'vigorous',
  focusAreas: ['legs', 'core', 'chest', 'arms', 'shoulders'],
  durationMinutes: 5,
  startPosition: texts.startPosition,
  steps: texts.steps.map((step, index) => ({ ...step, seconds: stepSeconds[index] ?? 45 })),
  adaptations: texts.adaptations,
  stopIf: texts.stopIf,
  media: { kind: 'photo', ref: 'conditioning-burpees', note: texts.mediaNote },
};

export const conditioning: readonly WorkoutContent[] = [burpees];
