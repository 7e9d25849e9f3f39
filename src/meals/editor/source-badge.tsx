import { he } from '@/i18n/he';
import type { MealDataSource } from '@/store/enums';
import { Badge, type StatusTone } from '@/ui';

export function sourceLabel(source: MealDataSource): string {
  const { common, journal, meal, uiJournal } = he;
  const labels: Record<MealDataSource, string> = {
    'food-database': uiJournal.foodDatabase,
    manual: journal.manualMeal,
    demo: common.exampleOnly,
    'ai-estimate': meal.aiEstimate,
  };
  return labels[source] ?? meal.aiEstimate;
}

const TONES: Partial<Record<MealDataSource, StatusTone>> = {
  'food-database': 'success',
  demo: 'demo',
};

/** Where an item's numbers come from: those of a catalogue can be relied on more than others. */
export function SourceBadge({ source }: { source: MealDataSource }) {
  return <Badge tone={TONES[source] ?? 'warning'} label={sourceLabel(source)} />;
}
