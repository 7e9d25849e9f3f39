import { StyleSheet } from 'react-native';
import { useApp } from '@/shell/use-app';
import { Row, Stack, space, Txt, useTheme } from '@/ui';
import { NumberField } from './number-field';
import { NUTRIENTS, type Nutrient } from './nutrients';

type NutrientFieldsProps = {
  itemName: string;
  textOf: (nutrient: Nutrient) => string;
  onType: (nutrient: Nutrient, text: string) => void;
  onLeave: (nutrient: Nutrient) => void;
};

export function NutrientFields({ itemName, textOf, onType, onLeave }: NutrientFieldsProps) {
  const { common, journal } = useApp().strings;
  const { textScale } = useTheme();
  const labels: Record<Nutrient, string> = {
    kcal: journal.calories,
    proteinG: journal.protein,
    carbsG: journal.carbs,
    fatG: journal.fat,
    fiberG: journal.fiber,
  };
  return (
    <Row wrap align="flex-end">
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
            label={`${itemName}, ${labels[nutrient]}`}
            placeholder={common.noData}
            value={textOf(nutrient)}
            onChangeText={(text) => onType(nutrient, text)}
            onBlur={() => onLeave(nutrient)}
          />
        </Stack>
      ))}
    </Row>
  );
}

const NARROWEST = 90;

const styles = StyleSheet.create({ nutrient: { flexGrow: 1 } });
