import { StyleSheet } from 'react-native';
import { TextField, type TextFieldProps } from '@/ui';
import { type ItemField, type MealItemDraft, withFieldLeft, withTyped } from './editable-item';
import type { MealEditor } from './use-meal-editor';

type NumberFieldProps = TextFieldProps & {
  item: MealItemDraft;
  field: ItemField;
  editor: MealEditor;
};

/** Holds what is typed until it is left; then it holds the item's number again. */
export function NumberField({ item, field, editor, style, ...rest }: NumberFieldProps) {
  const typed = item.typed[field];
  return (
    <TextField
      keyboardType="decimal-pad"
      maxLength={10}
      selectTextOnFocus
      {...rest}
      value={typed ?? String(item[field] ?? '')}
      onChangeText={(text) => editor.setItem(item, (known) => withTyped(known, field, text))}
      onBlur={() => {
        if (typed !== undefined) editor.changeItem(item, (known) => withFieldLeft(known, field));
      }}
      style={[styles.field, style]}
    />
  );
}

const styles = StyleSheet.create({
  field: { textAlign: 'center', writingDirection: 'ltr' },
});
