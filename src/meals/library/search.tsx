import { useEffect, useEffectEvent } from 'react';
import { Keyboard } from 'react-native';
import { counted } from '@/i18n/counted';
import { he } from '@/i18n/he';
import { system } from '@/platform/system';
import { Button, Card, Row, Stack, StateView, space, TextField, Txt, useTheme } from '@/ui';
import { DeferredCards } from './card-list';
import { AiFoodEstimatePanel } from './estimate-panel';
import { LibraryProduct } from './library-product';
import type { FoodLibrary } from './use-food-library';
import { MIN_QUERY_LENGTH } from './use-food-search';

/** The search field, with the ways to the barcode scanner and the meal photo. */
export function SearchCard({ library }: { library: FoodLibrary }) {
  const { foodLibrary, journal } = he;
  const { size } = useTheme();
  const { search } = library;
  const submit = () => {
    Keyboard.dismiss();
    search.submit();
  };
  return (
    <Stack>
      <Card>
        <Stack>
          <Txt weight="medium">{foodLibrary.search}</Txt>
          <TextField
            label={foodLibrary.searchPlaceholder}
            placeholder={foodLibrary.searchPlaceholder}
            enterKeyHint="search"
            value={search.text}
            onChangeText={search.changeText}
            onSubmitEditing={submit}
            style={{ fontSize: size('body') }}
          />
          <Button
            label={foodLibrary.searchAction}
            loading={search.state === 'searching'}
            disabled={search.text.trim().length < MIN_QUERY_LENGTH}
            onPress={submit}
          />
          <Row wrap>
            <Button
              variant="secondary"
              label={foodLibrary.scanBarcode}
              onPress={library.openScanner}
              style={{ flexGrow: 1, width: 'auto' }}
            />
            <Button
              variant="ghost"
              label={journal.photoMeal}
              onPress={library.openCapture}
              style={{ flexGrow: 1, width: 'auto' }}
            />
          </Row>
          <Txt variant="caption" tone="muted">
            {foodLibrary.searchHint}
          </Txt>
        </Stack>
      </Card>
      <Txt variant="caption" tone="muted">
        {foodLibrary.searchBeforeBasket}
      </Txt>
    </Stack>
  );
}

export function SearchResults({ library }: { library: FoodLibrary }) {
  const { foodLibrary } = he;
  const { search } = library;
  const { searchCount, found, state } = search;
  const announce = useEffectEvent(() => {
    const { length } = found.products;
    const nothing = state === 'failed' ? foodLibrary.searchFailed : foodLibrary.noResults;
    system.announce(length > 0 ? counted(length, 'products') : nothing);
  });
  useEffect(() => {
    if (searchCount > 0) announce();
  }, [searchCount]);
  return (
    <Stack gap={space.lg}>
      <Results library={library} />
      {search.hasMore ? (
        <Button
          variant="secondary"
          label={foodLibrary.loadMore}
          loading={search.state === 'searching'}
          onPress={search.loadMore}
        />
      ) : null}
    </Stack>
  );
}

function Results({ library }: { library: FoodLibrary }) {
  const { common, foodLibrary } = he;
  const { search } = library;
  const { products } = search.found;
  if (search.state === 'failed') {
    return (
      <StateView
        state="error"
        title={foodLibrary.searchFailed}
        actionLabel={common.retry}
        onAction={search.submit}
      />
    );
  }
  if (search.state === 'done' && products.length === 0) {
    return (
      <>
        <StateView state="empty" title={foodLibrary.noResults} body={foodLibrary.noResultsBody} />
        <AiFoodEstimatePanel
          estimation={library.estimation}
          query={search.query}
          contextual={library.mealContext !== null}
        />
      </>
    );
  }
  return (
    <DeferredCards key={search.searchCount}>
      {products.map((product) => (
        <LibraryProduct key={product.code} product={product} library={library} />
      ))}
    </DeferredCards>
  );
}
