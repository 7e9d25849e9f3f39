import { useApp } from '@/shell/use-app';
import { useAsyncData } from '@/shell/use-async-data';
import { StateView } from '@/ui';
import { getMealTemplates, type MealTemplate } from '../fixed-meals';
import { LongList } from './lists';
import { TemplateCard } from './template-card';
import type { FoodLibrary } from './use-food-library';
import { useSteadyRows } from './use-steady-rows';

/** The meals that somebody eats again and again, the latest first. */
export function FixedMeals({ library }: { library: FoodLibrary }) {
  const { session, store, strings, version } = useApp();
  const { common, foodLibrary, states } = strings;
  const { data, loading, reload } = useAsyncData(
    () => getMealTemplates(store, session.ownerId),
    [],
    [version],
  );
  if (data && data.length > 0) return <MealList meals={data} library={library} />;
  if (loading) return <StateView state="loading" title={states.loadingTitle} />;
  if (!data) {
    return (
      <StateView
        state="error"
        title={foodLibrary.loadFailed}
        actionLabel={common.retry}
        onAction={reload}
      />
    );
  }
  return (
    <StateView
      state="empty"
      title={foodLibrary.emptyTemplates}
      actionLabel={foodLibrary.searchAction}
      onAction={() => library.openSegment('search')}
    />
  );
}

type MealListProps = { meals: readonly MealTemplate[]; library: FoodLibrary };

function MealList({ meals, library }: MealListProps) {
  return (
    <LongList rows={useSteadyRows(meals)}>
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
