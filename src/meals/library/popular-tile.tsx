import { StyleSheet, useWindowDimensions } from 'react-native';
import type { FoodProduct } from '@/api/food-schemas';
import { he } from '@/i18n/he';
import { HideableNumbers, useHideableNumbers } from '@/screen/hidden-numbers';
import { Badge, Card, Row, Stack, space, Txt, useTheme } from '@/ui';
import { productToTemplateItem } from '../meal-items';
import { gramsText, kcalText } from '../nutrition/nutrition-text';
import { defaultProductAmountG } from '../products/products';

const TILE_HEIGHT = 132;
const WIDE_SCREEN = 720;

/** The state of the last press on the tile. */
export type TileStatus = 'none' | 'adding' | 'added' | 'failed';

type TileProps = {
  product: FoodProduct;
  contextual: boolean;
  status: TileStatus;
  onPress: () => void;
};

export function PopularTile({ product, contextual, status, onPress }: TileProps) {
  const { foodLibrary } = he;
  const width = useWindowDimensions().width >= WIDE_SCREEN ? '32%' : '48%';
  const minHeight = TILE_HEIGHT * Math.max(1, useTheme().textScale);
  const grams = defaultProductAmountG(product);
  const { kcal } = productToTemplateItem(product, grams);
  const badges = {
    none: { tone: 'info', label: foodLibrary.popularAdd },
    adding: { tone: 'info', label: foodLibrary.popularAdding },
    added: {
      tone: 'success',
      label: contextual ? foodLibrary.popularAddedToBasket : foodLibrary.popularAdded,
    },
    failed: { tone: 'danger', label: foodLibrary.popularAddFailed },
  } as const;
  const action = contextual ? foodLibrary.addToBasket : foodLibrary.addToday;
  const energy = useHideableNumbers([kcalText(kcal)]);
  return (
    <Card
      variant="outline"
      padded={false}
      onPress={onPress}
      accessibilityLabel={[`${action}: ${product.name}`, gramsText(grams), ...energy].join(', ')}
      accessibilityHint={contextual ? foodLibrary.popularAddHintBasket : foodLibrary.popularAddHint}
      style={[styles.tile, { minHeight, width }]}
    >
      <Stack gap={2}>
        <Txt weight="bold" numberOfLines={2}>
          {product.name}
        </Txt>
        <Txt variant="caption" tone="muted">
          {gramsText(grams)}
        </Txt>
      </Stack>
      <Row wrap gap={space.xs}>
        <HideableNumbers>
          <Badge label={kcalText(kcal)} />
        </HideableNumbers>
        <Badge {...badges[status]} />
      </Row>
    </Card>
  );
}

const styles = StyleSheet.create({
  tile: {
    justifyContent: 'space-between',
    gap: space.sm,
    padding: space.md,
  },
});
