import { he } from '@/i18n/he';
import type { MealDataSource } from '@/store/enums';
import { Badge, type StatusTone } from '@/ui';

const { common, journal, meal, uiJournal } = he;

type Source = { label: string; tone: StatusTone };

const ESTIMATE: Source = { label: meal.aiEstimate, tone: 'warning' };
const SOURCES: Partial<Record<MealDataSource, Source>> = {
  'food-database': { label: uiJournal.foodDatabase, tone: 'success' },
  manual: { label: journal.manualMeal, tone: 'warning' },
  demo: { label: common.exampleOnly, tone: 'demo' },
};
const sourceOf = (source: MealDataSource) => SOURCES[source] ?? ESTIMATE;

export const sourceLabel = (source: MealDataSource) => sourceOf(source).label;

/** The source of an item's nutrients. Only the catalogue's are marked as reliable. */
export function SourceBadge({ source }: { source: MealDataSource }) {
  return <Badge {...sourceOf(source)} />;
}
