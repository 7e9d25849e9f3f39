export type ExerciseCategory = 'chair' | 'seatedTaiChi' | 'bands' | 'conditioning';

export type EquipmentKind = 'stableChair' | 'resistanceBand' | 'bandAnchor' | 'mat' | 'none';

export type ExerciseLevel = 'beginner' | 'easy' | 'moderate';

export type ExerciseIntensity = 'light' | 'moderate' | 'vigorous';

export type FocusArea =
  'neck' | 'shoulders' | 'arms' | 'chest' | 'back' | 'core' | 'hips' | 'legs' | 'calves';

/** Exactly one of `seconds` and `reps` is set: the step is timed, or ends with a button press. */
export type ExerciseStep = {
  index: number;
  title: string;
  instruction: string;
  seconds: number | null;
  reps: number | null;
  perSide?: true;
  easier?: string;
  cues?: readonly string[];
};

/**
 * Describes the workout's pictures; not shown on a screen yet. The files of each step are in the
 * tables of `src/workouts`.
 */
export type ExerciseMedia = { kind: 'none' | 'photo'; ref: string | null; note: string };

export type Exercise = {
  id: string;
  name: string;
  category: ExerciseCategory;
  summary: string;
  equipment: readonly EquipmentKind[];
  level: ExerciseLevel;
  intensity: ExerciseIntensity;
  focusAreas: readonly FocusArea[];
  durationMinutes: number;
  startPosition: string;
  steps: readonly ExerciseStep[];
  /** Ways to ease the whole workout. Not shown on a screen yet. */
  adaptations: readonly string[];
  stopIf: readonly string[];
  media: ExerciseMedia;
  reviewStatus: 'not-reviewed' | 'reviewed';
  requiresEquipmentConfirmation: boolean;
  /** The origin, review and version of the content. Not shown on a screen yet. */
  rights: string;
  review: null;
  contentVersion: string;
};
