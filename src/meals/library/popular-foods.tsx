import type { FoodProduct } from '@/api/food-schemas';
import { he } from '@/i18n/he';
import { system } from '@/platform/system';
import { useAction } from '@/screen/use-action';
import { Banner, Deferred, Row, SectionHeader, Stack, StateView, Txt } from '@/ui';
import { defaultProductAmountG } from '../products/products';
import { PopularTile, type TileStatus } from './popular-tile';

/** Of which some are below the first screen already. */
const SEEN_AT_ONCE = 8;

type PopularFoodsProps = {
  products: readonly FoodProduct[];
  loading: boolean;
  failed: boolean;
  contextual: boolean;
  saving: boolean;
  onRetry: () => void;
  onToday: (product: FoodProduct, amountG: number) => Promise<boolean>;
  onBasket: (product: FoodProduct, amountG: number, announce: boolean) => boolean;
};

/** Everyday foods, each added with one press; what became of it stands on the food itself. */
export function PopularFoodsSection(props: PopularFoodsProps) {
  const { products, contextual, saving, onToday, onBasket } = props;
  const { foodLibrary } = he;
  const adding = useAction(async (product: FoodProduct) => {
    const grams = defaultProductAmountG(product);
    if (!contextual) return { code: product.code, isAdded: await onToday(product, grams) };
    const isAdded = onBasket(product, grams, false);
    // The tile alone shows it, and is read out only when it is reached again.
    system.announce(isAdded ? foodLibrary.popularAddedToBasket : foodLibrary.popularAddFailed);
    return { code: product.code, isAdded };
  });

  const statusOf = ({ code }: FoodProduct): TileStatus => {
    if (adding.running?.[0].code === code) return 'adding';
    if (adding.result?.code !== code) return 'none';
    return adding.result.isAdded ? 'added' : 'failed';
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
        <NoneYet {...props} />
      ) : (
        <Row wrap justify="space-between" align="stretch">
          {tiles.slice(0, SEEN_AT_ONCE)}
          <Deferred>{tiles.slice(SEEN_AT_ONCE)}</Deferred>
        </Row>
      )}
      <Txt variant="caption" tone="muted">
        {foodLibrary.popularNote}
      </Txt>
    </Stack>
  );
}

type NoneYetProps = Pick<PopularFoodsProps, 'loading' | 'failed' | 'onRetry'>;

function NoneYet({ loading, failed, onRetry }: NoneYetProps) {
  const { common, foodLibrary } = he;
  if (loading) return <StateView state="loading" title={foodLibrary.popularLoading} />;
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
