/*
 * Renders text in the theme's colours, sizes and fonts, set from right to left. `Txt` turns
 * variant, tone, weight and alignment into styles, and adds the heading and live region properties
 * that screen readers need. The caller's `style` comes last and can override any of these styles.
 */
import type { ComponentRef, Ref } from 'react';
import { Text, type TextProps } from 'react-native';
import { type ColorRole, type FontWeight, fontFamily, type TextVariant, useTheme } from './theme';

const TONES = {
  default: 'text',
  muted: 'textMuted',
  faint: 'textFaint',
  onBrand: 'onBrandSurface',
  onBrandMuted: 'onBrandSurfaceMuted',
  onAction: 'onAction',
  onActionAlt: 'onActionAlt',
  onBrandAccent: 'onBrandAccent',
  onAccent: 'onAccent',
  success: 'success',
  warning: 'warning',
  danger: 'danger',
  info: 'info',
} as const satisfies Record<string, ColorRole>;

export type TextTone = keyof typeof TONES;

/**
 * Variants without an entry are not headings.
 */
const HEADING_LEVELS: Partial<Record<TextVariant, number>> = { h1: 1, h2: 2, h3: 3 };

// Not "right", which Android mirrors to the left edge in right-to-left layouts.
const ALIGNMENTS = { right: 'start', center: 'center' } as const;

export type TxtProps = TextProps & {
  ref?: Ref<ComponentRef<typeof Text>>;
  variant?: TextVariant;
  tone?: TextTone;
  weight?: FontWeight;
  align?: keyof typeof ALIGNMENTS;
};

/**
 * Android needs `accessibilityLiveRegion`, which React Native's `Text` does not derive from
 * `aria-live`.
 */
function liveRegion({ role, 'aria-live': live }: TextProps) {
  // Android's word for "off" is "none". Other values pass unchanged, and an alert without a value
  // becomes "assertive", so a `Txt` with the role "alert" and `aria-live` "polite" stays polite.
  if (live === 'off') return 'none';
  return live ?? (role === 'alert' ? 'assertive' : undefined);
}

/** All text of the application. The variants h1 to h3 are headings for screen readers. */
export function Txt({
  variant = 'body',
  tone = 'default',
  weight = 'regular',
  align = 'right',
  accessibilityRole,
  role,
  style,
  ...rest
}: TxtProps) {
  const { colors, size, leading } = useTheme();
  // A role given by the caller wins: an h3 with the role "alert" keeps the look of a heading but
  // is not announced as one.
  const headingLevel = accessibilityRole || role ? undefined : HEADING_LEVELS[variant];
  return (
    <Text
      accessibilityRole={headingLevel ? 'header' : accessibilityRole}
      role={role}
      aria-level={headingLevel}
      accessibilityLiveRegion={liveRegion({ role, 'aria-live': rest['aria-live'] })}
      {...rest}
      style={[
        { writingDirection: 'rtl', includeFontPadding: false },
        {
          color: colors[TONES[tone]],
          fontSize: size(variant),
          lineHeight: leading(variant),
          fontFamily: fontFamily[weight],
          textAlign: ALIGNMENTS[align],
        },
        style,
      ]}
    />
  );
}
