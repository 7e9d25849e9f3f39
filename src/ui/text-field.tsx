import { useState } from 'react';
import { StyleSheet, TextInput, type TextInputProps } from 'react-native';
import { fontFamily, radius, space, useTheme } from './theme';

export type TextFieldProps = TextInputProps & {
  /** Read aloud; a label to be seen stands beside the field. */
  label: string;
};

/** So many letters and more don't fit a small phone at every size of text. */
const LONG_PLACEHOLDER = 18;
const LARGEST_BESIDE_IT = 22;

export function TextField({ label, onFocus, onBlur, style, ...rest }: TextFieldProps) {
  const { colors, size, outline } = useTheme();
  const [inUse, setInUse] = useState(false);
  const { placeholder = '', multiline } = rest;
  const hasToFit = placeholder.length >= LONG_PLACEHOLDER && !multiline;
  return (
    <TextInput
      aria-label={label}
      placeholderTextColor={colors.textFaint}
      selectionColor={colors.action}
      {...rest}
      onFocus={(event) => {
        setInUse(true);
        onFocus?.(event);
      }}
      onBlur={(event) => {
        setInUse(false);
        onBlur?.(event);
      }}
      style={[
        styles.field,
        {
          color: colors.text,
          backgroundColor: colors.surface,
          borderColor: outline,
          fontFamily: fontFamily.regular,
          fontSize: hasToFit ? Math.min(size('h3'), LARGEST_BESIDE_IT) : size('h3'),
        },
        inUse && [styles.inUse, { borderColor: colors.action }],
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
    // A browser would draw a ring of its own around a field in use.
    outlineStyle: 'solid',
    outlineWidth: 0,
    textAlign: 'start',
  },
  inUse: { borderWidth: 2, paddingHorizontal: space.lg - 1 },
});
