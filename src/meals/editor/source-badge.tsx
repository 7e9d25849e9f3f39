import { he } from '@/i18n/he';
import type { MealDataSource } from '@/store/row-words';
import { Badge, type StatusTone } from '@/ui';

export function useSourceLabel() {
  const { common, journal, meal, uiJournal } = he;
  const labels: Record<MealDataSource, string> = {
    'food-database': uiJournal.foodDatabase,
    manual: journal.manualMeal,
    demo: common.exampleOnly,
    'ai-estimate': meal.aiEstimate,
  };
  return (source: MealDataSource) => labels[source] ?? meal.aiEstimate;
}

const tones: Partial<Record<MealDataSource, StatusTone>> = {
  'food-database': 'success',
  demo: 'demo',
};

/** Where an item's numbers come from: those of a catalogue can be relied on more than others. */
export function SourceBadge({ source }: { source: MealDataSource }) {
  const label = useSourceLabel()(source);
  return <Badge tone={tones[source] ?? 'warning'} label={label} />;
}
