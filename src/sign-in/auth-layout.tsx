import { Stack } from 'expo-router';
import { OpenedScreen } from '@/screen/opened-screen';
import { useTheme } from '@/ui';

/** Puts the login screen below any other screen that a link opens. */
export const unstable_settings = { anchor: 'login' };

export function AuthLayout() {
  const { colors, reduceMotion } = useTheme();
  return (
    <Stack
      screenOptions={{
        headerShown: false,
        contentStyle: { backgroundColor: colors.brandSurface },
        animation: reduceMotion ? 'none' : 'default',
      }}
      screenLayout={({ children }) => <OpenedScreen>{children}</OpenedScreen>}
    >
      <Stack.Screen name="login" />
      <Stack.Screen name="enter" />
    </Stack>
  );
}
