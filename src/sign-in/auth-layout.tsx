import { Stack } from 'expo-router';
import { useTheme } from '@/ui';

export function AuthLayout() {
  const { colors, reduceMotion } = useTheme();
  return (
    <Stack
      screenOptions={{
        headerShown: false,
        contentStyle: { backgroundColor: colors.brandSurface },
        animation: reduceMotion ? 'none' : 'default',
      }}
    >
      <Stack.Screen name="login" />
      <Stack.Screen name="enter" />
    </Stack>
  );
}
