import {
  CATEGORY_LABELS,
  EQUIPMENT_LABELS,
  type Exercise,
  type ExerciseCategory,
  type FocusArea,
} from '@/catalogue';

export type WorkoutLibraryFilter = {
  category: ExerciseCategory | 'all';
  focus: FocusArea | 'all';
  /** The search text as typed. */
  query: string;
  shortOnly: boolean;
};

/** The limit that the filter's label names. */
const SHORT_MINUTES = 10;

const POINTS = /[\u0591-\u05C7]/g;

/** Typed in place of the geresh, as in "צ׳י". */
const APOSTROPHES = /['’]/g;

const wordsOf = (text: string): string[] =>
  text
    .normalize('NFKD')
    .replace(POINTS, '')
    .replace(APOSTROPHES, '׳')
    .toLowerCase()
    .split(/\s+/)
    .filter(Boolean);

const searchableTexts = new WeakMap<Exercise, string>();

function searchableText(exercise: Exercise): string {
  const cached = searchableTexts.get(exercise);
  if (cached !== undefined) return cached;
  const { name, summary, category, equipment, steps } = exercise;
  const texts = [
    ...[name, summary, CATEGORY_LABELS[category]],
    ...equipment.map((kind) => EQUIPMENT_LABELS[kind]),
    ...steps.flatMap(({ title, instruction }) => [title, instruction]),
  ];
  const text = wordsOf(texts.join(' ')).join(' ');
  searchableTexts.set(exercise, text);
  return text;
}

/** Keeps the order of `exercises`. Every word of the query has to occur, if only inside another. */
export function filterWorkoutLibrary(
  exercises: readonly Exercise[],
  { category, focus, query, shortOnly }: WorkoutLibraryFilter,
): Exercise[] {
  const words = wordsOf(query);
  return exercises.filter(
    (exercise) =>
      (category === 'all' || exercise.category === category) &&
      (focus === 'all' || exercise.focusAreas.includes(focus)) &&
      (!shortOnly || exercise.durationMinutes <= SHORT_MINUTES) &&
      words.every((word) => searchableText(exercise).includes(word)),
  );
}
