import { StyleSheet } from 'react-native';
import { TextField, type TextFieldProps } from '@/ui';

/** For an amount or a nutrient, typed on the keypad that has a decimal point. */
export function NumberField({ style, ...rest }: TextFieldProps) {
  return (
    <TextField
      keyboardType="decimal-pad"
      maxLength={10}
      selectTextOnFocus
      {...rest}
      style={[styles.field, style]}
    />
  );
}

const styles = StyleSheet.create({
  field: { textAlign: 'center', writingDirection: 'ltr' },
});
