import type { PropsWithChildren } from 'react';
import { useApp } from '@/screen/use-app';
import { ThemeProvider } from '@/ui';

/** Shines at nobody who sleeps, whatever theme was chosen for the day. */
export function NightTheme({ isDark, children }: PropsWithChildren<{ isDark: boolean }>) {
  const { theme, textScale, reduceMotion } = useApp().settings;
  return (
    <ThemeProvider
      preference={isDark ? 'dark' : theme}
      textScale={textScale}
      reduceMotion={reduceMotion}
    >
      {children}
    </ThemeProvider>
  );
}
