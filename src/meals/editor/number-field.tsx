import { useEffect, useEffectEvent } from 'react';
import { StyleSheet } from 'react-native';
import { TextField, type TextFieldProps } from '@/ui';
import { commitFieldDraft, type ItemField, type MealItemDraft } from './editable-item';
import type { MealEditor } from './use-meal-editor';

type NumberFieldProps = TextFieldProps & {
  item: MealItemDraft;
  field: ItemField;
  editor: MealEditor;
};

/** The text is a draft while the field has the focus, and is applied to the item on blur. */
export function NumberField({ item, field, editor, style, ...rest }: NumberFieldProps) {
  const draft = item.drafts[field];
  const commit = () => {
    if (draft) editor.updateItem(item, (current) => commitFieldDraft(current, field));
  };
  // On a phone, a button that removes the field is pressed without a blur.
  const leave = useEffectEvent(commit);
  useEffect(() => () => leave(), []);
  return (
    <TextField
      keyboardType="decimal-pad"
      maxLength={10}
      selectTextOnFocus
      {...rest}
      value={draft?.text ?? String(item[field] ?? '')}
      onChangeText={(text) => editor.setFieldDraft(item, field, text)}
      onBlur={commit}
      style={[styles.field, style]}
    />
  );
}

const styles = StyleSheet.create({
  field: { textAlign: 'center', writingDirection: 'ltr' },
});
