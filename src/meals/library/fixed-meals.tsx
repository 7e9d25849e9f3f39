import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { StateView } from '@/ui';
import { getMealTemplates, type MealTemplate } from '../fixed-meals';
import { Kept } from './kept';
import { LongList } from './lists';
import { TemplateCard } from './template-card';
import type { FoodLibrary } from './use-food-library';
import { useSteadyRows } from './use-steady-rows';

/** The meals that somebody eats again and again, the latest first. */
export function FixedMeals({ library }: { library: FoodLibrary }) {
  const { session, store, version } = useApp();
  const reading = useAsyncData(() => getMealTemplates(store, session.ownerId), [], [version]);
  return <Kept reading={reading}>{(meals) => <MealList meals={meals} library={library} />}</Kept>;
}

type MealListProps = { meals: readonly MealTemplate[]; library: FoodLibrary };

function MealList({ meals, library }: MealListProps) {
  const { foodLibrary } = he;
  const rows = useSteadyRows(meals);
  if (rows.length === 0) {
    return (
      <StateView
        state="empty"
        title={foodLibrary.emptyTemplates}
        actionLabel={foodLibrary.searchAction}
        onAction={() => library.openSegment('search')}
      />
    );
  }
  return (
    <LongList
      rows={rows}
      wordsOf={({ title, items }) => [title, ...items.map(({ name }) => name)].join(' ')}
    >
      {(template) => (
        <TemplateCard
          key={template.id}
          template={template}
          contextual={library.chosen !== null}
          saving={library.saving}
          onAdd={() => library.addTemplate(template)}
          onDelete={() => library.deleteTemplate(template)}
        />
      )}
    </LongList>
  );
}
