import { StyleSheet } from 'react-native';
import { useApp } from '@/shell/use-app';
import { Row, Stack, space, type TextFieldProps, Txt } from '@/ui';
import { AmountControl } from './amount-control';
import { NumberField } from './number-field';

type AmountRowProps = Omit<TextFieldProps, 'label'> & {
  itemName: string;
  onStep: (direction: 1 | -1) => void;
};

/** How much of an item: typed, or a step more or less. */
export function AmountRow({ itemName, onStep, ...field }: AmountRowProps) {
  const { meal } = useApp().strings;
  return (
    <Stack gap={space.xs}>
      <Txt variant="caption" weight="bold">
        {meal.amount}
      </Txt>
      <Row>
        <AmountControl
          symbol="−"
          accessibilityLabel={`${meal.decreaseAmount}: ${itemName}`}
          onPress={() => onStep(-1)}
        />
        <NumberField label={`${meal.amount}: ${itemName}`} {...field} style={styles.field} />
        <AmountControl
          symbol="+"
          accessibilityLabel={`${meal.increaseAmount}: ${itemName}`}
          onPress={() => onStep(1)}
        />
      </Row>
    </Stack>
  );
}

const styles = StyleSheet.create({ field: { flex: 1 } });
