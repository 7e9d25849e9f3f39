import type { FoodProduct } from '@/api/food-schemas';
import { he } from '@/i18n/he';
import { FAVORITE_FOLDERS, type FavoriteFolder } from '@/store/enums';
import { Badge, Chip, Divider, Row, Stack, Txt } from '@/ui';
import { isPartlyKnown, NutritionDetails } from './nutrition-details';

/** "en:tree-nuts" is how the source files it. */
const readable = (tags: readonly string[]) =>
  tags.map((tag) => tag.replace(/^[a-z]{2}:/i, '').replaceAll('-', ' ')).join(' · ');

type ProductDetailsProps = { product: FoodProduct };

export function ProductDetails({ product }: ProductDetailsProps) {
  const { foodLibrary } = he;
  const { servingSize, source, nutritionGrade, novaGroup } = product;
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
      <Named title={foodLibrary.allergens} text={readable(product.allergens)} />
      <Named title={foodLibrary.labels} text={readable(product.labels)} />
      <Named title={foodLibrary.ingredients} text={product.ingredients} />
      {isPartlyKnown(product) ? <Badge tone="warning" label={foodLibrary.partialValues} /> : null}
    </Stack>
  );
}

function Named({ title, text }: { title: string; text: string | null }) {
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

type FolderChoiceProps = { folder: FavoriteFolder; onFolder: (folder: FavoriteFolder) => void };

/** In which folder of the favourites the product lies. */
export function FolderChoice({ folder, onFolder }: FolderChoiceProps) {
  const { foodLibrary } = he;
  return (
    <Stack>
      <Divider />
      <Txt variant="caption" weight="bold">
        {foodLibrary.moveFavorite}
      </Txt>
      <Row wrap>
        {FAVORITE_FOLDERS.map((known) => (
          <Chip
            key={known}
            label={foodLibrary.favoriteFolders[known]}
            selected={known === folder}
            onPress={() => onFolder(known)}
          />
        ))}
      </Row>
    </Stack>
  );
}
