/*
 * Turns a light, dark or system preference, a text scale and a reduced-motion wish into one theme
 * object, and hands it down through a React context. The provider combines its props with what the
 * device reports and builds the theme anew at each render, so a change of the device's colour
 * scheme reaches the components that read the context through the hook. The context's default is
 * null, which is how the hook notices that there is no provider above it and throws.
 */
import { createContext, type PropsWithChildren, useContext, useEffect, useState } from 'react';
import { useColorScheme } from 'react-native';
import { logFailure } from '@/platform/log-failure';
import { reduceMotion as systemReduceMotion } from '@/platform/reduce-motion';
import { withAlpha } from './colors';
import { OUTLINE_ALPHA, type Palette, palettes, type Scheme } from './palettes';
import {
  duration,
  fontFamily,
  fontSize,
  hitTarget,
  lineHeight,
  radius,
  space,
  type TextVariant,
} from './tokens';

export type ThemePreference = Scheme | 'system';

export type Theme = {
  scheme: Scheme;
  colors: Palette;
  /** For outlines that need contrast, such as those of fields and switches. */
  outline: string;
  space: typeof space;
  radius: typeof radius;
  fontFamily: typeof fontFamily;
  duration: typeof duration;
  hitTarget: typeof hitTarget;
  reduceMotion: boolean;
  textScale: number;
  /** The font size of a text variant, scaled by `textScale`. */
  size: (variant: TextVariant) => number;
  /** The line height that goes with `size`. */
  leading: (variant: TextVariant) => number;
};

export const ThemeContext = createContext<Theme | null>(null);

function useSystemReduceMotion(): boolean {
  // False until the device has answered, so the first render may still allow motion.
  const [enabled, setEnabled] = useState(false);
  useEffect(() => {
    systemReduceMotion
      .isEnabled()
      .then(setEnabled)
      .catch(logFailure('reading the reduced-motion setting'));
    // Catches changes after the first read. React calls the returned function on unmount, which
    // ends the subscription.
    return systemReduceMotion.subscribe(setEnabled);
  }, []);
  return enabled;
}

type ThemeProviderProps = PropsWithChildren<{
  preference: ThemePreference;
  textScale?: number;
  reduceMotion?: boolean;
}>;

export function ThemeProvider({
  preference,
  textScale = 1,
  reduceMotion = false,
  children,
}: ThemeProviderProps) {
  // Anything but 'dark' counts as light, also when the device reports no scheme.
  const systemScheme = useColorScheme() === 'dark' ? 'dark' : 'light';
  const scheme = preference === 'system' ? systemScheme : preference;
  // Either source is enough: the prop can add to the device's wish, but not cancel it. The hook
  // stands on the left because `||` would skip it on the right, and hooks must run at each render.
  const reducesMotion = useSystemReduceMotion() || reduceMotion;

  const colors = palettes[scheme];
  const theme: Theme = {
    scheme,
    colors,
    outline: withAlpha(colors.textFaint, OUTLINE_ALPHA[scheme]),
    space,
    radius,
    fontFamily,
    duration,
    hitTarget,
    reduceMotion: reducesMotion,
    textScale,
    // Rounded to whole pixels: `h2` at scale 1.15 is 22 × 1.15 = 25.3, so 25.
    size: (variant) => Math.round(fontSize[variant] * textScale),
    leading: (variant) => Math.round(lineHeight[variant] * textScale),
  };
  return <ThemeContext value={theme}>{children}</ThemeContext>;
}

export function useTheme(): Theme {
  const theme = useContext(ThemeContext);
  if (!theme) throw new Error('useTheme חייב להיות בתוך ThemeProvider');
  return theme;
}
