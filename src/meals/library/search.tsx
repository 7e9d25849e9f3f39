import { type ComponentRef, useEffect, useEffectEvent, useRef } from 'react';
import { Keyboard, View } from 'react-native';
import { counted } from '@/i18n/counted';
import { he } from '@/i18n/he';
import { system } from '@/platform/system';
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
import { TopFirst } from './card-list';
import { AiFoodEstimatePanel } from './estimate-panel';
import { LibraryProduct } from './library-product';
import type { FoodLibrary } from './use-food-library';
import { isBarcode, SHORTEST_QUERY } from './use-food-search';

/** As long as the server takes a question. */
const LONGEST_QUERY = 80;

/**
 * An answer stands below its question, where there may be no room for it. It comes into view with the
 * question, or without it where the basket lies between them.
 */
function useAnswerInView({ search: { answers } }: FoodLibrary, comesUp: boolean) {
  const part = useRef<ComponentRef<typeof View>>(null);
  const scrollToPart = useScrollTo(part);
  const show = useEffectEvent(() => {
    if (comesUp) scrollToPart();
  });
  const answersSeen = useRef(answers);
  useEffect(() => {
    if (answersSeen.current === answers) return;
    answersSeen.current = answers;
    show();
  }, [answers]);
  return part;
}

/** The question: a name, a barcode that is typed or scanned, or a photograph instead. */
export function SearchCard({ library }: { library: FoodLibrary }) {
  const { foodLibrary, journal } = he;
  const { size } = useTheme();
  const { search } = library;
  const submit = () => {
    Keyboard.dismiss();
    search.submit();
  };
  const card = useAnswerInView(library, library.basket.rows.length === 0);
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
              autoFocus={search.state === 'untouched' && search.text === ''}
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
  const { foodLibrary } = he;
  const { search } = library;
  const results = useAnswerInView(library, library.basket.rows.length > 0);
  const { answers, found } = search;
  const tell = useEffectEvent(() => {
    const { length } = found.products;
    system.announce(length > 0 ? counted(length, 'products') : foodLibrary.noResults);
  });
  useEffect(() => {
    if (answers > 0) tell();
  }, [answers]);
  return (
    <View ref={results}>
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
    </View>
  );
}

function Answer({ library }: { library: FoodLibrary }) {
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
