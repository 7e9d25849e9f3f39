import { type ComponentRef, useEffect, useEffectEvent, useRef } from 'react';
import { Keyboard, View } from 'react-native';
import { useApp } from '@/shell/use-app';
import {
  Button,
  Card,
  Row,
  Stack,
  StateView,
  space,
  TextField,
  Txt,
  useScrollTo,
  useTheme,
} from '@/ui';
import { AiFoodEstimatePanel } from './estimate-panel';
import { LibraryProduct } from './library-product';
import { TopFirst } from './lists';
import type { FoodLibrary } from './use-food-library';
import { isBarcode, SHORTEST_QUERY } from './use-food-search';

/** As long as the server takes a question. */
const LONGEST_QUERY = 80;

/** The question: a name, a barcode that is typed or scanned, or a photograph instead. */
export function SearchCard({ library }: { library: FoodLibrary }) {
  const { foodLibrary, journal } = useApp().strings;
  const { size } = useTheme();
  const { search } = library;
  const submit = () => {
    Keyboard.dismiss();
    search.submit();
  };
  const card = useRef<ComponentRef<typeof View>>(null);
  const scrollToCard = useEffectEvent(useScrollTo(card));
  const answersSeen = useRef(search.answers);
  useEffect(() => {
    if (answersSeen.current === search.answers) return;
    answersSeen.current = search.answers;
    // The answer stands below, where there was no room for it.
    scrollToCard();
  }, [search.answers]);
  return (
    <View ref={card}>
      <Stack>
        <Card>
          <Stack>
            <Txt weight="medium">{foodLibrary.search}</Txt>
            <TextField
              label={foodLibrary.searchPlaceholder}
              placeholder={foodLibrary.searchPlaceholder}
              enterKeyHint="search"
              maxLength={LONGEST_QUERY}
              // After a packet that nobody knows comes its name.
              selectTextOnFocus={isBarcode(search.text)}
              value={search.text}
              onChangeText={search.type}
              onSubmitEditing={submit}
              style={{ fontSize: size('body') }}
            />
            <Button
              label={foodLibrary.searchAction}
              loading={search.state === 'searching'}
              disabled={search.text.trim().length < SHORTEST_QUERY}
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
    </View>
  );
}

export function SearchResults({ library }: { library: FoodLibrary }) {
  const { foodLibrary } = useApp().strings;
  const { search } = library;
  return (
    <Stack gap={space.lg}>
      <Answer library={library} />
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

function Answer({ library }: { library: FoodLibrary }) {
  const { common, foodLibrary } = useApp().strings;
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
          contextual={library.chosen !== null}
        />
      </>
    );
  }
  return (
    <TopFirst key={search.answers}>
      {products.map((product) => (
        <LibraryProduct key={product.code} product={product} library={library} />
      ))}
    </TopFirst>
  );
}
