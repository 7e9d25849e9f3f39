import { useState } from 'react';
import { StyleSheet, TextInput, type TextInputProps } from 'react-native';
import { noteInput, useInput } from '@/platform/inputs';
import { fontFamily, radius, space, useTheme } from './theme';

export type TextFieldProps = TextInputProps & {
  /** For screen readers. For a visible label, use `LabelledField`. */
  label: string;
};

/** Placeholders of this length do not fit a small phone at large text sizes. */
const LONG_PLACEHOLDER = 18;
const MAX_SIZE_WITH_IT = 22;

export function TextField({
  label,
  onFocus,
  onBlur,
  onChangeText,
  onSubmitEditing,
  style,
  ...rest
}: TextFieldProps) {
  const submit = useInput(onSubmitEditing);
  const blur = useInput(onBlur);
  const { colors, size, outline } = useTheme();
  const [isFocused, setFocused] = useState(false);
  const { placeholder = '', multiline } = rest;
  const hasToFit = placeholder.length >= LONG_PLACEHOLDER && !multiline;
  return (
    <TextInput
      aria-label={label}
      placeholderTextColor={colors.textFaint}
      selectionColor={colors.action}
      {...rest}
      onChangeText={(text) => {
        // Never waits its turn: until then, the phone would put back the text from before.
        onChangeText?.(text);
        noteInput();
      }}
      onSubmitEditing={submit}
      onFocus={(event) => {
        setFocused(true);
        onFocus?.(event);
      }}
      onBlur={(event) => {
        setFocused(false);
        blur(event);
      }}
      style={[
        styles.field,
        {
          color: colors.text,
          backgroundColor: colors.surface,
          borderColor: outline,
          fontFamily: fontFamily.regular,
          fontSize: hasToFit ? Math.min(size('h3'), MAX_SIZE_WITH_IT) : size('h3'),
        },
        isFocused && [styles.focused, { borderColor: colors.action }],
        style,
      ]}
    />
  );
}

const styles = StyleSheet.create({
  field: {
    minHeight: 52,
    minWidth: 0,
    paddingHorizontal: space.lg,
    borderWidth: 1,
    borderRadius: radius.md,
    // Removes the browser's own focus ring.
    outlineStyle: 'solid',
    outlineWidth: 0,
    textAlign: 'start',
  },
  focused: { borderWidth: 2, paddingHorizontal: space.lg - 1 },
});
