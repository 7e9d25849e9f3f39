/*
 * Lays out one labelled number field per nutrient, in the order of `NUTRIENT_NAMES`, and wraps
 * them into as many rows as the width needs. Each field edits its own draft on the item through
 * the editor.
 */
import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { useHidesNumbers } from '@/screen/hidden-numbers';
import { NUTRIENT_NAMES, NUTRIENTS } from '@/store/nutrients';
import { Row, Stack, space, Txt, useTheme } from '@/ui';
import type { MealItemDraft } from './editable-item';
import { NumberField } from './number-field';
import type { MealEditor } from './use-meal-editor';

type NutrientFieldsProps = { item: MealItemDraft; itemName: string; editor: MealEditor };

/**
 * Multiplied by the text scale, so larger text gets fewer fields in a row: at a scale of 1.5 each
 * starts from 156.
 */
const MIN_WIDTH = 104;

export function NutrientFields({ item, itemName, editor }: NutrientFieldsProps) {
  const { common } = he;
  const { textScale } = useTheme();
  const hidesNumbers = useHidesNumbers();
  // Hiding numbers removes only the energy field. The item keeps its `kcal`, which still scales
  // with the amount.
  const nutrients = NUTRIENT_NAMES.filter((name) => !(hidesNumbers && name === 'kcal'));
  return (
    <Row wrap>
      {nutrients.map((nutrient) => (
        <Stack
          key={nutrient}
          gap={space.xs}
          style={[styles.nutrient, { flexBasis: MIN_WIDTH * textScale }]}
        >
          <Txt variant="caption" tone="muted">
            {NUTRIENTS[nutrient].label}
          </Txt>
          <NumberField
            item={item}
            field={nutrient}
            editor={editor}
            label={`${itemName}, ${NUTRIENTS[nutrient].label}`}
            placeholder={common.noData}
            style={styles.field}
          />
        </Stack>
      ))}
    </Row>
  );
}

const styles = StyleSheet.create({
  nutrient: { flexGrow: 1 },
  // Little padding, so that the placeholder fits with three fields in a row.
  field: { paddingHorizontal: space.sm },
});
