import { type ComponentRef, useEffect, useEffectEvent, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { formatDate } from '@/i18n/format';
import { he } from '@/i18n/he';
import { SubScreenHeader, useGoBack } from '@/screen/headers';
import { useConfirmLeave } from '@/screen/use-confirm-leave';
import {
  Banner,
  Button,
  Card,
  Row,
  Screen,
  ScreenBar,
  ScrollAnchor,
  Segmented,
  Stack,
  space,
  Txt,
  useScrollTo,
} from '@/ui';
import type { FoodQuickAccess } from '../food-usage';
import { BasketCard } from './basket-card';
import { FavoriteList } from './favorite-list';
import { FixedMealList } from './fixed-meal-list';
import { QuickAccessView } from './quick-access';
import { SearchCard, SearchResults } from './search';
import { type FoodLibrary, useFoodLibrary } from './use-food-library';
import { WhenLoaded } from './when-loaded';

/** Finds foods in the catalogue, favourites and fixed meals, and adds them to a day. */
export function FoodLibraryScreen() {
  const { foodLibrary } = he;
  const library = useFoodLibrary();
  return (
    <Screen maxWidth={820}>
      <Stack gap={space.lg}>
        <Introduction library={library} />
        <WhenLoaded reading={library.saved}>
          {({ quick, favoriteCount, fixedMealCount }) => (
            <>
              <Segmented
                accessibilityLabel={foodLibrary.title}
                value={library.segment}
                onChange={library.openSegment}
                options={[
                  { value: 'search', label: foodLibrary.searchTab },
                  { value: 'quick', label: foodLibrary.quickAccess },
                  { value: 'favorites', label: `${foodLibrary.favorites} (${favoriteCount})` },
                  { value: 'templates', label: `${foodLibrary.fixedMeals} (${fixedMealCount})` },
                ]}
              />
              <Segment library={library} quick={quick} />
            </>
          )}
        </WhenLoaded>
      </Stack>
      {/* Below the page, so that it is visible at any scroll position and moves nothing. */}
      {library.notice ? (
        <ScreenBar>
          <Banner isLive {...library.notice} />
        </ScreenBar>
      ) : null}
    </Screen>
  );
}

function Segment({ library, quick }: { library: FoodLibrary; quick: FoodQuickAccess }) {
  const { segment, basket } = library;
  const hasBasket = basket.rows.length > 0;
  const { searchCount } = library.search;
  const results = useRef<ComponentRef<typeof View>>(null);
  const scrollToResults = useScrollTo(results);
  const showResults = useEffectEvent(() => {
    // The basket would hide them below the lower edge.
    if (segment === 'search' && hasBasket) scrollToResults();
  });
  // Here and not beside the results, which are mounted again whenever their tab is opened.
  // biome-ignore lint/correctness/useExhaustiveDependencies: once for each search
  useEffect(() => showResults(), [searchCount]);
  return (
    <>
      {segment === 'search' ? <SearchCard library={library} /> : null}
      {hasBasket ? (
        <BasketCard
          basket={basket}
          contextual={library.mealContext !== null}
          saving={library.saving}
          onSave={library.saveBasket}
          onAddToday={library.addBasketToDay}
        />
      ) : null}
      {/* Keeps its place on the screen when the first food makes the basket appear above. */}
      <ScrollAnchor partsAbove={Number(hasBasket)}>
        {segment === 'search' ? (
          <View ref={results}>
            <SearchResults library={library} />
          </View>
        ) : null}
        {segment === 'quick' ? <QuickAccessView library={library} rows={quick} /> : null}
        {segment === 'favorites' ? <FavoriteList library={library} /> : null}
        {segment === 'templates' ? <FixedMealList library={library} /> : null}
      </ScrollAnchor>
    </>
  );
}

/** The header, with the meal for which the library was opened or a note about the catalogue. */
function Introduction({ library }: { library: FoodLibrary }) {
  const { foodLibrary, journal, uiJournal } = he;
  const { mealContext, basket } = library;
  const onBack = useConfirmLeave(basket.rows.length > 0, useGoBack());
  if (!mealContext) {
    return (
      <View>
        <SubScreenHeader
          title={foodLibrary.title}
          subtitle={foodLibrary.subtitle}
          onBack={onBack}
        />
        <Banner title={uiJournal.foodDatabase} body={foodLibrary.catalogueNotice} />
      </View>
    );
  }
  const slot = journal[mealContext.slot];
  const date = formatDate(mealContext.date);
  return (
    <View>
      <SubScreenHeader
        title={foodLibrary.mealContextTitle}
        subtitle={`${slot} · ${date}`}
        onBack={onBack}
      />
      <Card variant="accent">
        <Stack>
          <Row wrap justify="space-between">
            <Txt weight="bold">{slot}</Txt>
            <Txt variant="bodySm">{date}</Txt>
          </Row>
          <Row wrap>
            <Button
              variant="secondary"
              label={journal.photoMeal}
              onPress={library.openCapture}
              style={styles.action}
            />
            <Button
              variant="secondary"
              label={foodLibrary.scanBarcode}
              onPress={library.openScanner}
              style={styles.action}
            />
          </Row>
        </Stack>
      </Card>
    </View>
  );
}

const styles = StyleSheet.create({
  action: { flexGrow: 1, width: 'auto', paddingHorizontal: space.md },
});
