/*
 * Draws a product with its nutrition for a chosen amount, and hands that amount to the parent's
 * callbacks. One `useGrams` state feeds the texts, the nutrients, the grams row and the buttons.
 * The nutrients follow the committed amount, so they do not change while the user is still typing.
 * The card keeps only the amount and whether it is expanded; favourites, folders and saving are up
 * to the parent.
 */
import { useState } from 'react';
import { Image, StyleSheet } from 'react-native';
import type { FoodProduct } from '@/api/food-schemas';
import { he } from '@/i18n/he';
import type { FavoriteFolder } from '@/store/enums';
import { Button, Card, Chip, Row, radius, Stack, space, Txt, useTheme } from '@/ui';
import { productToTemplateItem } from '../meal-items';
import { Nutrients } from '../nutrition/nutrients';
import { gramsText } from '../nutrition/nutrition-text';
import { GramsRow } from './grams-row';
import { FolderChoice, ProductDetails } from './product-details';
import { defaultProductAmountG } from './products';
import { useGrams } from './use-grams';

export type ProductCardProps = {
  /**
   * Gives the name, the picture and the values per 100 g, which `productToTemplateItem` turns into
   * those of the current amount.
   */
  product: FoodProduct;
  favorite: boolean;
  /**
   * Read on the first render only, as the initial state. A later change has no effect while the
   * card stays mounted.
   */
  initialAmountG?: number;
  /**
   * The folder choice needs this and `onFolder`, and appears only while the card is expanded and
   * the product is a favourite.
   */
  folder?: FavoriteFolder;
  /** Whether the library was opened for one meal: then products are added to its basket only. */
  contextual: boolean;
  /**
   * Disables the buttons that add the product. The star, the grams and the expanding button still
   * work.
   */
  saving: boolean;
  onFolder?: (folder: FavoriteFolder) => void;
  /**
   * Called by the star in both states, so the callback has to handle adding as well as removing.
   */
  onFavorite: (amountG: number) => void;
  /**
   * Serves the basket button of a contextual card and the "add to meal" button of other cards.
   */
  onBasket: (amountG: number) => void;
  /**
   * Used only when the card is not contextual.
   */
  onToday: (amountG: number) => void;
};

/** A catalogue product, with its amount and the buttons that add it to a meal or a day. */
export function ProductCard({
  product,
  favorite,
  initialAmountG,
  folder,
  contextual,
  saving,
  onFolder,
  onFavorite,
  onBasket,
  onToday,
}: ProductCardProps) {
  const { common, foodLibrary } = he;
  const { size } = useTheme();
  // A serving size of "30 g" starts the field at 30, and a product without one starts at 100.
  // `useGrams` applies its limits on the first commit or step, not to this initial value.
  const amount = useGrams(initialAmountG ?? defaultProductAmountG(product));
  const [isOpen, setOpen] = useState(false);
  const { name } = product;
  // Presses commit the amount themselves, since a press does not blur the text field.
  const add = { disabled: saving, style: styles.action };
  // Passes on what `commit` returns, because `amount.amount` changes only with the next render.
  // With 150 typed over 100, `commit` returns 150 while `amount.amount` is still 100 here.
  const addToBasket = () => onBasket(amount.commit());
  return (
    <Card>
      <Stack gap={space.sm}>
        <Row gap={space.md} align="flex-start">
          {product.imageUrl ? (
            <Image
              accessible
              aria-label={name}
              source={{ uri: product.imageUrl }}
              resizeMode="contain"
              style={styles.image}
            />
          ) : null}
          <ProductTexts product={product} amountG={amount.amount} />
          <Chip
            label={favorite ? '★' : '☆'}
            selected={favorite}
            accessibilityLabel={`${favorite ? foodLibrary.removeFavorite : foodLibrary.addFavorite}: ${name}`}
            onPress={() => onFavorite(amount.commit())}
          />
        </Row>
        <Nutrients food={productToTemplateItem(product, amount.amount)} />
        <GramsRow amount={amount} name={name} />
        <Row wrap>
          {contextual ? (
            <Button
              {...add}
              label={foodLibrary.addToBasket}
              accessibilityLabel={`${foodLibrary.addToBasket}: ${name}`}
              onPress={addToBasket}
            />
          ) : (
            <>
              <Button
                {...add}
                label={foodLibrary.addToday}
                accessibilityLabel={`${foodLibrary.addToday}: ${name}`}
                onPress={() => onToday(amount.commit())}
              />
              <Button
                {...add}
                variant="secondary"
                label={foodLibrary.addToMeal}
                accessibilityLabel={`${foodLibrary.addToMeal}: ${name}`}
                onPress={addToBasket}
              />
            </>
          )}
          <Button
            variant="ghost"
            fullWidth={false}
            label={isOpen ? common.less : common.more}
            accessibilityLabel={`${isOpen ? common.less : common.more}: ${name}`}
            aria-expanded={isOpen}
            onPress={() => setOpen(!isOpen)}
            // As wide with either label: a wider one would wrap, and move away from the finger.
            style={[styles.toggle, { minWidth: 4 * size('body') }]}
          />
        </Row>
        {isOpen ? <ProductDetails product={product} /> : null}
        {isOpen && favorite && folder && onFolder ? (
          <FolderChoice folder={folder} onFolder={onFolder} />
        ) : null}
      </Stack>
    </Card>
  );
}

/**
 * `amountG` is the committed amount, not the typed draft.
 */
type ProductTextsProps = { product: FoodProduct; amountG: number };

function ProductTexts({ product, amountG }: ProductTextsProps) {
  const { brand, quantity, code, source } = product;
  // Only Open Food Facts uses barcodes as codes.
  const details = [brand, quantity, source === 'open-food-facts' ? code : null].filter(Boolean);
  // `details` has lost its null and empty entries by now, so no separator stands alone, and the
  // line is omitted when nothing is left.
  return (
    <Stack gap={2} style={styles.texts}>
      <Txt weight="bold" accessibilityRole="header" numberOfLines={2}>
        {product.name}
      </Txt>
      <Txt variant="caption" tone="muted">
        {gramsText(amountG)}
      </Txt>
      {details.length > 0 ? (
        <Txt variant="caption" tone="faint" numberOfLines={1}>
          {details.join(' · ')}
        </Txt>
      ) : null}
    </Stack>
  );
}

/**
 * The text column takes the remaining width, and `minWidth: 0` lets it shrink below its longest
 * word. The adding buttons grow to fill their row, while the toggle does not.
 */
const styles = StyleSheet.create({
  image: { width: 56, height: 56, borderRadius: radius.sm },
  texts: { flex: 1, minWidth: 0 },
  action: { flexGrow: 1, width: 'auto', paddingHorizontal: space.md },
  toggle: { paddingHorizontal: space.md },
});
