import { StyleSheet, TextInput, type TextInputProps } from 'react-native';
import { radius, space, useTheme } from '@/ui';

type SignInFieldProps = Omit<TextInputProps, 'style'> & { centered?: boolean };

export function SignInField({ centered = false, ...rest }: SignInFieldProps) {
  const { colors, fontFamily, size } = useTheme();
  return (
    <TextInput
      placeholderTextColor={colors.textFaint}
      {...rest}
      style={[
        styles.field,
        {
          color: colors.text,
          backgroundColor: colors.surfaceAlt,
          borderColor: colors.border,
          fontFamily: fontFamily.regular,
          fontSize: size('h3'),
        },
        centered && styles.centered,
      ]}
    />
  );
}

const styles = StyleSheet.create({
  field: {
    minHeight: 56,
    paddingHorizontal: space.lg,
    borderWidth: 1,
    borderRadius: radius.md,
    textAlign: 'start',
  },
  centered: { textAlign: 'center', writingDirection: 'ltr' },
});
