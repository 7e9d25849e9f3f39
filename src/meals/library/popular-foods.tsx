import { useWindowDimensions, View } from 'react-native';
import type { FoodProduct } from '@/api/food-schemas';
import { he } from '@/i18n/he';
import { system } from '@/platform/system';
import { useAction } from '@/screen/use-action';
import { Banner, Deferred, Row, SectionHeader, Stack, StateView, Txt } from '@/ui';
import { defaultProductAmountG } from '../products/products';
import type { BasketRow } from './basket';
import { PopularTile, type TileStatus } from './popular-tile';

/** Enough to fill the first screen. */
const INITIAL_COUNT = 8;

type PopularFoodsProps = {
  products: readonly FoodProduct[];
  loading: boolean;
  failed: boolean;
  contextual: boolean;
  basket: readonly BasketRow[];
  saving: boolean;
  onRetry: () => void;
  onToday: (product: FoodProduct, amountG: number) => Promise<boolean>;
  onBasket: (product: FoodProduct, amountG: number, announce: boolean) => boolean;
};

/** Common foods that are added with one press. Each tile shows the result of its own press. */
export function PopularFoodsSection(props: PopularFoodsProps) {
  const { products, contextual, basket, saving, onToday, onBasket } = props;
  const { foodLibrary } = he;
  const adding = useAction(async (product: FoodProduct) => {
    const grams = defaultProductAmountG(product);
    if (!contextual) return { code: product.code, isAdded: await onToday(product, grams) };
    const isAdded = onBasket(product, grams, false);
    // The result is only visible on the tile, which a screen reader does not read again by itself.
    system.announce(isAdded ? foodLibrary.popularAddedToBasket : foodLibrary.popularAddFailed);
    return { code: product.code, isAdded };
  });

  const statusOf = ({ code }: FoodProduct): TileStatus => {
    if (adding.running?.[0].code === code) return 'adding';
    if (adding.result?.code !== code) return 'none';
    if (!adding.result.isAdded) return 'failed';
    const isRemoved = contextual && !basket.some(({ product }) => product.code === code);
    return isRemoved ? 'none' : 'added';
  };
  const tiles = products.map((product) => (
    <PopularTile
      key={product.code}
      product={product}
      contextual={contextual}
      status={statusOf(product)}
      onPress={() => {
        if (!saving) adding.run(product);
      }}
    />
  ));
  return (
    <Stack>
      <SectionHeader title={foodLibrary.popularTitle} subtitle={foodLibrary.popularSubtitle} />
      {products.length === 0 ? (
        <EmptyState {...props} />
      ) : (
        <Row wrap justify="space-between" align="stretch">
          {tiles.slice(0, INITIAL_COUNT)}
          <Deferred>{tiles.slice(INITIAL_COUNT)}</Deferred>
        </Row>
      )}
      <Txt variant="caption" tone="muted">
        {foodLibrary.popularNote}
      </Txt>
    </Stack>
  );
}

type EmptyStateProps = Pick<PopularFoodsProps, 'loading' | 'failed' | 'onRetry'>;

function EmptyState({ loading, failed, onRetry }: EmptyStateProps) {
  const { common, foodLibrary } = he;
  const { height } = useWindowDimensions();
  if (loading) {
    return (
      // Fills the screen, as the tiles will: they would push the foods below away during a press.
      <View style={{ minHeight: height }}>
        <StateView state="loading" title={foodLibrary.popularLoading} />
      </View>
    );
  }
  if (!failed) return <StateView state="empty" title={foodLibrary.popularEmpty} />;
  return (
    <Banner
      tone="warning"
      title={foodLibrary.popularFailed}
      body={foodLibrary.popularFailedBody}
      actionLabel={common.retry}
      onAction={onRetry}
    />
  );
}
