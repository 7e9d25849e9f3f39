import { he } from '@/i18n/he';
import type { MealDataSource } from '@/store/enums';
import { Badge } from '@/ui';

export function sourceLabel(source: MealDataSource): string {
  const { journal, meal, uiJournal } = he;
  if (source === 'food-database') return uiJournal.foodDatabase;
  return source === 'manual' ? journal.manualMeal : meal.aiEstimate;
}

/** Where an item's numbers come from: those of a catalogue can be relied on more than others. */
export function SourceBadge({ source }: { source: MealDataSource }) {
  return (
    <Badge tone={source === 'food-database' ? 'success' : 'warning'} label={sourceLabel(source)} />
  );
}
