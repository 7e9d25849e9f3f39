import { useState } from 'react';
import { StyleSheet, TextInput, type TextInputProps } from 'react-native';
import { radius, space, useTheme } from './theme';

export type TextFieldProps = TextInputProps & {
  /** Read aloud; a label to be seen stands beside the field. */
  label: string;
};

export function TextField({ label, onFocus, onBlur, style, ...rest }: TextFieldProps) {
  const { colors, fontFamily, size, outline } = useTheme();
  const [inUse, setInUse] = useState(false);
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
          fontSize: size('h3'),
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
