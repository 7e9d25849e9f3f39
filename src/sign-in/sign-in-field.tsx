import { StyleSheet } from 'react-native';
import { TextField, type TextFieldProps, useTheme } from '@/ui';

type SignInFieldProps = Omit<TextFieldProps, 'style'> & { centered?: boolean };

export function SignInField({ centered = false, ...rest }: SignInFieldProps) {
  const { colors } = useTheme();
  const surface = { backgroundColor: colors.surfaceAlt };
  return <TextField {...rest} style={[styles.field, surface, centered && styles.centered]} />;
}

const styles = StyleSheet.create({
  field: { minHeight: 56 },
  centered: { textAlign: 'center', writingDirection: 'ltr' },
});
