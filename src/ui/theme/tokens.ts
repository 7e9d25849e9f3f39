/** Sizes in density-independent pixels; the same in both schemes. */
export const space = {
  xxs: 2,
  xs: 4,
  sm: 8,
  md: 12,
  lg: 16,
  xl: 20,
  xxl: 24,
  xxxl: 32,
  huge: 40,
  giant: 48,
} as const;

export const radius = { sm: 8, md: 12, lg: 16, xl: 20, xxl: 24, pill: 999 } as const;

export const fontSize = {
  tiny: 12,
  caption: 13,
  bodySm: 14,
  body: 16,
  h3: 18,
  h2: 22,
  h1: 28,
  display: 34,
  mega: 44,
} as const;

export type TextVariant = keyof typeof fontSize;

export const lineHeight = {
  tiny: 16,
  caption: 18,
  bodySm: 20,
  body: 24,
  h3: 26,
  h2: 30,
  h1: 36,
  display: 42,
  mega: 52,
} as const satisfies Record<TextVariant, number>;

/** Each weight is a separate font file, loaded at startup. */
export const fontFamily = {
  regular: 'Heebo_400Regular',
  medium: 'Heebo_500Medium',
  bold: 'Heebo_700Bold',
  black: 'Heebo_800ExtraBold',
} as const;

export type FontWeight = keyof typeof fontFamily;

/** Not used by a screen yet: a font's name already has its weight. */
export const weight = {
  regular: '400',
  medium: '500',
  bold: '700',
  black: '800',
} as const satisfies Record<FontWeight, string>;

/** The minimum size of touch targets. */
export const hitTarget = 48;

/** Milliseconds. Not used by a screen yet. */
export const duration = { fast: 120, base: 200, slow: 320 } as const;

export const brand = {
  teal: '#103F3B',
  lime: '#B9F36A',
  cream: '#F4F8EF',
  lavender: '#B9AFF0',
} as const;
