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
  const { popular } = library;
  // Foods keep their places while the list is open: a press would otherwise hit another one.
  const [{ recent, frequent }, setShown] = useState(rows);
  if (recent.length === 0 && rows.recent.length > 0) setShown(rows);
  return (
    <Stack gap={space.xxl}>
      <PopularFoodsSection
        products={popular.data?.products ?? []}
        loading={popular.loading}
        failed={popular.error !== null}
        contextual={library.mealContext !== null}
        basket={library.basket.rows}
        saving={library.saving}
        onRetry={popular.reload}
        onToday={library.addProduct}
        onBasket={library.addToBasket}
      />
      <UsedFoods
        title={foodLibrary.frequent}
        rows={frequent.filter(({ useCount }) => useCount > 1)}
        library={library}
      />
      <UsedFoods title={foodLibrary.recent} rows={recent} library={library} />
      {recent.length === 0 ? <StateView state="empty" title={foodLibrary.emptyQuick} /> : null}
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
        {rows.slice(0, MAX_SHOWN).map(({ id, product, lastAmountG }) => (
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
