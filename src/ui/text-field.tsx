import { StyleSheet, TextInput, type TextInputProps } from 'react-native';
import { radius, space, useTheme } from './theme';

export type TextFieldProps = TextInputProps & {
  /** Read aloud; a label to be seen stands beside the field. */
  label: string;
};

export function TextField({ label, style, ...rest }: TextFieldProps) {
  const { colors, fontFamily, size } = useTheme();
  return (
    <TextInput
      aria-label={label}
      placeholderTextColor={colors.textFaint}
      {...rest}
      style={[
        styles.field,
        {
          color: colors.text,
          backgroundColor: colors.surface,
          borderColor: colors.borderStrong,
          fontFamily: fontFamily.regular,
          fontSize: size('h3'),
        },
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
    textAlign: 'start',
  },
});
