/*
 * Lets a person type an item's amount or change it in steps. Typing goes through the number field
 * and its draft, while both buttons go through `step`, which updates the item in the editor and
 * then has the new amount announced. The row holds no state: what it shows comes from `item`.
 */
import { StyleSheet } from 'react-native';
import { formatTenths } from '@/i18n/format';
import { he } from '@/i18n/he';
import { system } from '@/platform/system';
import { Row } from '@/ui';
import { AmountControl } from './amount-control';
import { type MealItemDraft, stepItemAmount } from './editable-item';
import { NumberField } from './number-field';
import type { MealEditor } from './use-meal-editor';

type AmountRowProps = {
  item: MealItemDraft;
  itemName: string;
  editor: MealEditor;
  /** The step of the buttons for units other than g and ml. */
  portionStep: number;
};

/** The amount of an item: a number field between minus and plus. */
export function AmountRow({ item, itemName, editor, portionStep }: AmountRowProps) {
  const { meal } = he;
  // The update works on the editor's current item, but the announcement is computed from the item
  // of this render. `stepItemAmount` applies typed texts first, so a press after typing 200 g
  // gives 210.
  const step = (direction: 1 | -1) => {
    editor.updateItem(item, (current) => stepItemAmount(current, direction, portionStep));
    system.announce(formatTenths(stepItemAmount(item, direction, portionStep).amount));
  };
  return (
    <Row>
      <AmountControl
        symbol="−"
        accessibilityLabel={`${meal.decreaseAmount}: ${itemName}`}
        onPress={() => step(-1)}
      />
      <NumberField
        item={item}
        field="amount"
        editor={editor}
        label={`${meal.amount}: ${itemName}`}
        style={styles.field}
      />
      <AmountControl
        symbol="+"
        accessibilityLabel={`${meal.increaseAmount}: ${itemName}`}
        onPress={() => step(1)}
      />
    </Row>
  );
}

const styles = StyleSheet.create({ field: { flex: 1 } });
