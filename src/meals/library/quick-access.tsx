import { useState } from 'react';
import { View } from 'react-native';
import { he } from '@/i18n/he';
import { SectionHeader, Stack, StateView, space } from '@/ui';
import type { FoodQuickAccess, FoodUsage } from '../food-usage';
import { DeferredCards } from './card-list';
import { LibraryProduct } from './library-product';
import { PopularFoodsSection } from './popular-foods';
import type { FoodLibrary } from './use-food-library';

const MAX_SHOWN = 6;

type QuickAccessProps = { library: FoodLibrary; rows: FoodQuickAccess };

/** Popular, frequent and recent foods. */
export function QuickAccessView({ library, rows }: QuickAccessProps) {
  const { foodLibrary } = he;
  const { recent, frequent } = rows;
  const [frequentFoods] = useState(() =>
    frequent.filter(({ useCount }) => useCount > 1).slice(0, MAX_SHOWN),
  );
  // Keep their places while the list is open: a press would otherwise hit another food.
  const [recentFoods, setRecentFoods] = useState(() => recent.slice(0, MAX_SHOWN));
  if (recentFoods.length === 0 && recent.length > 0) setRecentFoods(recent.slice(0, MAX_SHOWN));
  const { popular } = library;
  return (
    <Stack gap={space.xxl}>
      <PopularFoodsSection
        products={popular.data?.products ?? []}
        loading={popular.loading}
        failed={popular.error !== null}
        contextual={library.mealContext !== null}
        saving={library.saving}
        onRetry={popular.reload}
        onToday={library.addProduct}
        onBasket={library.addToBasket}
      />
      <UsedFoods title={foodLibrary.frequent} rows={frequentFoods} library={library} />
      <UsedFoods title={foodLibrary.recent} rows={recentFoods} library={library} />
      {recentFoods.length === 0 ? <StateView state="empty" title={foodLibrary.emptyQuick} /> : null}
    </Stack>
  );
}

type UsedFoodsProps = { title: string; rows: readonly FoodUsage[]; library: FoodLibrary };

function UsedFoods({ title, rows, library }: UsedFoodsProps) {
  if (rows.length === 0) return null;
  return (
    <View>
      <SectionHeader title={title} />
      <DeferredCards initialCount={1}>
        {rows.map(({ id, product, lastAmountG }) => (
          <LibraryProduct
            key={id}
            product={product}
            initialAmountG={lastAmountG}
            library={library}
          />
        ))}
      </DeferredCards>
    </View>
  );
}
