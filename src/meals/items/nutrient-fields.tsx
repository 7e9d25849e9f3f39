import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { Row, Stack, space, Txt, useTheme } from '@/ui';
import type { EditableMealItem } from './editable-item';
import { NumberField } from './number-field';
import { NUTRIENTS, type Nutrient } from './nutrients';
import type { MealEditor } from './use-edited-meal';

type NutrientFieldsProps = { item: EditableMealItem; itemName: string; editor: MealEditor };

const NARROWEST = 90;

export function NutrientFields({ item, itemName, editor }: NutrientFieldsProps) {
  const { common, journal } = he;
  const { textScale } = useTheme();
  const labels: Record<Nutrient, string> = {
    kcal: journal.calories,
    proteinG: journal.protein,
    carbsG: journal.carbs,
    fatG: journal.fat,
    fiberG: journal.fiber,
  };
  return (
    <Row wrap>
      {NUTRIENTS.map((nutrient) => (
        <Stack
          key={nutrient}
          gap={space.xs}
          style={[styles.nutrient, { flexBasis: NARROWEST * textScale }]}
        >
          <Txt variant="caption" tone="muted">
            {labels[nutrient]}
          </Txt>
          <NumberField
            item={item}
            field={nutrient}
            editor={editor}
            label={`${itemName}, ${labels[nutrient]}`}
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
  // Three stand side by side, and each has to show that it is empty.
  field: { paddingHorizontal: space.sm },
});
