import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { StateView } from '@/ui';
import { type FixedMeal, getMealTemplates } from '../fixed-meals';
import { CardList } from './card-list';
import { TemplateCard } from './template-card';
import type { FoodLibrary } from './use-food-library';
import { WhenLoaded } from './when-loaded';

/** The fixed meals, the last changed first. */
export function FixedMealList({ library }: { library: FoodLibrary }) {
  const { session, store, version } = useApp();
  const reading = useAsyncData(() => getMealTemplates(store, session.ownerId), [], {
    refreshOn: [version],
  });
  return (
    <WhenLoaded reading={reading}>
      {(meals) => <MealList meals={meals} library={library} />}
    </WhenLoaded>
  );
}

type MealListProps = { meals: readonly FixedMeal[]; library: FoodLibrary };

function MealList({ meals, library }: MealListProps) {
  const { foodLibrary } = he;
  if (meals.length === 0) {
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
    <CardList rows={meals}>
      {(meal) => (
        <TemplateCard
          key={meal.id}
          meal={meal}
          contextual={library.mealContext !== null}
          saving={library.saving}
          onAdd={() => library.addFixedMeal(meal)}
          onDelete={() => library.deleteFixedMeal(meal)}
        />
      )}
    </CardList>
  );
}
