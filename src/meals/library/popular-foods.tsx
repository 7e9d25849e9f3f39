import { useEffect, useEffectEvent, useState } from 'react';
import type { FoodProduct } from '@/api/food-schemas';
import { he } from '@/i18n/he';
import { useAction } from '@/screen/use-action';
import { Banner, Button, hitTarget, Row, SectionHeader, Stack, StateView, space, Txt } from '@/ui';
import { defaultProductAmountG } from '../products/products';
import { PopularTile, type TileStatus, useTileHeight, useTilesInRow } from './popular-tile';

type PopularFoodsProps = {
  products: readonly FoodProduct[];
  loading: boolean;
  failed: boolean;
  contextual: boolean;
  addLabel: string;
  saving: boolean;
  /** Of the meal that is being put together. */
  isGathered: (product: FoodProduct) => boolean;
  /** With another number, what was added last is in the day no more. */
  removals: number;
  /** Begins with one row, above the foods of somebody who has their own. */
  brief: boolean;
  onRetry: () => void;
  onToday: (product: FoodProduct, amountG: number) => Promise<boolean>;
  onBasket: (product: FoodProduct, amountG: number) => boolean;
};

/** Everyday foods, each added with one press. */
export function PopularFoodsSection(props: PopularFoodsProps) {
  const { products, contextual, addLabel, saving, isGathered, removals, onToday, onBasket } = props;
  const { common, foodLibrary } = he;
  const tileHeight = useTileHeight();
  const tilesInRow = useTilesInRow();
  const [isBrief, setBrief] = useState(props.brief);
  const adding = useAction(async (product: FoodProduct) => {
    const grams = defaultProductAmountG(product);
    const isAdded = contextual ? onBasket(product, grams) : await onToday(product, grams);
    return { code: product.code, isAdded };
  });

  const forget = useEffectEvent(adding.forget);
  useEffect(() => {
    if (removals > 0) forget();
  }, [removals]);

  const statusOf = (product: FoodProduct): TileStatus => {
    const { code } = product;
    if (adding.running?.[0].code === code) return 'adding';
    if (adding.result?.code !== code) return 'none';
    if (!adding.result.isAdded) return 'failed';
    return contextual && !isGathered(product) ? 'none' : 'added';
  };
  const shown = isBrief ? products.slice(0, tilesInRow) : products;
  return (
    <Stack>
      <SectionHeader title={foodLibrary.popularTitle} subtitle={foodLibrary.popularSubtitle} />
      {/* The foods below keep their place, whenever these arrive. */}
      <Stack style={isBrief && { minHeight: tileHeight + space.md + hitTarget }}>
        {products.length === 0 ? (
          <NoneYet {...props} />
        ) : (
          <Row wrap justify="space-between" align="stretch">
            {shown.map((product) => (
              <PopularTile
                key={product.code}
                product={product}
                contextual={contextual}
                addLabel={addLabel}
                status={statusOf(product)}
                onPress={() => {
                  if (!saving) adding.run(product);
                }}
              />
            ))}
          </Row>
        )}
        {shown.length < products.length ? (
          <Button
            variant="ghost"
            label={common.more}
            accessibilityLabel={`${common.more}: ${foodLibrary.popularTitle}`}
            onPress={() => setBrief(false)}
          />
        ) : null}
      </Stack>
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
