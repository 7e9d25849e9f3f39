/*
 * Shows where a product's data comes from, its nutrition and its descriptive texts, and offers the
 * folders for a favourite. `ProductDetails` only displays the product. `FolderChoice` reports a
 * press to its caller, which owns the current folder. The warning about partial values depends on
 * the same nutrient table as the rows above it.
 */
import type { FoodProduct } from '@/api/food-schemas';
import { he } from '@/i18n/he';
import { FAVORITE_FOLDERS, type FavoriteFolder } from '@/store/enums';
import { Badge, Chip, Divider, Row, Stack, Txt } from '@/ui';
import { isIncomplete, NutritionDetails } from './nutrition-details';

/** Formats tags such as "en:tree-nuts". */
const formatTags = (tags: readonly string[]) =>
  tags.map((tag) => tag.replace(/^[a-z]{2}:/i, '').replaceAll('-', ' ')).join(' · ');

/**
 * The lists of allergens and labels must exist, since `formatTags` maps over them.
 * `normalizeFoodProduct` provides empty lists for products that lack them.
 */
type ProductDetailsProps = { product: FoodProduct };

/** The expanded part of a product's card. */
export function ProductDetails({ product }: ProductDetailsProps) {
  const { foodLibrary } = he;
  const { servingSize, source, nutritionGrade, novaGroup } = product;
  // The last source label is the fallback: any source other than the two that are compared gets
  // the Open Food Facts label. A new source therefore needs its own case here.
  return (
    <Stack>
      <Divider />
      <Row wrap>
        {source === 'ovra-curated' ? (
          <Badge tone="success" label={foodLibrary.sourceOvra} />
        ) : (
          <Badge
            label={
              source === 'israel-moh'
                ? foodLibrary.sourceIsraelMoh
                : foodLibrary.sourceOpenFoodFacts
            }
          />
        )}
        {servingSize ? (
          <Badge
            tone="info"
            label={`${source === 'ovra-curated' ? foodLibrary.typicalServing : foodLibrary.servingLabel}: ${servingSize}`}
          />
        ) : null}
      </Row>
      <Txt variant="caption" weight="bold">
        {foodLibrary.serving100g}
      </Txt>
      <NutritionDetails product={product} />
      {nutritionGrade || novaGroup ? (
        <Row wrap>
          {nutritionGrade ? (
            <Badge
              tone="info"
              label={`${foodLibrary.nutritionGrade}: ${nutritionGrade.toUpperCase()}`}
            />
          ) : null}
          {novaGroup ? <Badge label={`${foodLibrary.novaGroup}: ${novaGroup}`} /> : null}
        </Row>
      ) : null}
      <LabelledText title={foodLibrary.allergens} text={formatTags(product.allergens)} />
      <LabelledText title={foodLibrary.labels} text={formatTags(product.labels)} />
      <LabelledText title={foodLibrary.ingredients} text={product.ingredients} />
      {isIncomplete(product) ? <Badge tone="warning" label={foodLibrary.partialValues} /> : null}
    </Stack>
  );
}

/**
 * Leaves out the title along with the text. An empty list of tags becomes an empty string in
 * `formatTags`, so it is treated like null ingredients.
 */
function LabelledText({ title, text }: { title: string; text: string | null }) {
  if (!text) return null;
  return (
    <Stack gap={2}>
      <Txt variant="caption" weight="bold">
        {title}
      </Txt>
      <Txt variant="caption" tone="muted">
        {text}
      </Txt>
    </Stack>
  );
}

/**
 * `folder` decides which chip is selected, so the selection moves only when the caller passes a
 * new value.
 */
type FolderChoiceProps = { folder: FavoriteFolder; onFolder: (folder: FavoriteFolder) => void };

/** Moves a favourite to another folder. */
export function FolderChoice({ folder, onFolder }: FolderChoiceProps) {
  const { foodLibrary } = he;
  // The chips follow the order of `FAVORITE_FOLDERS`. Pressing the selected one calls `onFolder`
  // too, with the unchanged folder.
  return (
    <Stack>
      <Divider />
      <Txt variant="caption" weight="bold">
        {foodLibrary.moveFavorite}
      </Txt>
      <Row wrap>
        {FAVORITE_FOLDERS.map((option) => (
          <Chip
            key={option}
            label={foodLibrary.favoriteFolders[option]}
            selected={option === folder}
            onPress={() => onFolder(option)}
          />
        ))}
      </Row>
    </Stack>
  );
}
