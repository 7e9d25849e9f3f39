/*
 * Checks both palettes for readable contrast: texts on plain surfaces, outlines on surfaces, and
 * texts on a tint of their own colour. `contrastRatio` ignores transparency, so `tinted` first
 * blends a translucent colour into an opaque one. Each test collects the failing names and
 * compares them with an empty list, so that a failure shows which colours are too faint.
 */
import { describe, expect, test } from 'vitest';
import { type ColorRole, contrastRatio, hexToRgb, OUTLINE_ALPHA, palettes, type Scheme } from '.';

/** The text colours that the kit uses on each surface. */
const TEXTS_ON: Partial<Record<ColorRole, ColorRole[]>> = {
  bg: ['text', 'textMuted', 'textFaint', 'info', 'success', 'warning', 'danger'],
  surface: ['text', 'textMuted', 'textFaint', 'info', 'success', 'warning', 'danger', 'action'],
  surfaceAlt: ['text', 'textMuted'],
  brandSurface: ['onBrandSurface', 'onBrandSurfaceMuted'],
  action: ['onAction'],
  actionAlt: ['onActionAlt'],
  brandAccent: ['onBrandAccent'],
  accent: ['onAccent'],
  danger: ['onStatus'],
};

/** Texts on a tint of their own colour, with the alpha of the tint. */
const TINTED: {
  what: string;
  on: ColorRole[];
  roles: ColorRole[];
  /**
   * Written out by hand. The banner's values repeat the alphas in `Banner`; if only one side
   * changes, the test measures a tint that is not drawn.
   */
  alpha: Record<Scheme, number>;
}[] = [
  {
    what: 'chip',
    on: ['surface'],
    roles: ['info', 'success', 'warning', 'danger'],
    alpha: { light: 0.12, dark: 0.22 },
  },
  {
    what: 'banner',
    on: ['bg'],
    roles: ['info', 'success', 'warning', 'danger', 'domainSleep', 'textMuted'],
    alpha: { light: 0.04, dark: 0.1 },
  },
];

/**
 * Blends each channel by its alpha: black at 0.5 over white gives 127.5, rounded to 128, so the
 * result is "#808080". The padding keeps two digits per channel, since 5 would otherwise become
 * "5" and shift the digits after it.
 */
function tinted(color: string, alpha: number, surface: string): string {
  const over = hexToRgb(color);
  const under = hexToRgb(surface);
  const byte = (channel: 'r' | 'g' | 'b') =>
    Math.round(over[channel] * alpha + under[channel] * (1 - alpha))
      .toString(16)
      .padStart(2, '0');
  return `#${byte('r')}${byte('g')}${byte('b')}`;
}

describe.each(['light', 'dark'] as const)('in the %s palette', (scheme) => {
  const colors = palettes[scheme];

  test('every text colour has enough contrast on its surfaces', () => {
    const tooFaint = Object.entries(TEXTS_ON).flatMap(([surface, texts]) =>
      texts.filter((text) => contrastRatio(colors[text], colors[surface as ColorRole]) < 4.5),
    );
    expect(tooFaint).toEqual([]);
  });

  test('outlines have enough contrast on every surface', () => {
    const tooFaint = (['bg', 'surface', 'surfaceAlt'] as const).filter((surface) => {
      // An outline is the faint text colour at the scheme's alpha, so its contrast depends on the
      // surface beneath and is computed for each one.
      const line = tinted(colors.textFaint, OUTLINE_ALPHA[scheme], colors[surface]);
      return contrastRatio(line, colors[surface]) < 3;
    });
    expect(tooFaint).toEqual([]);
  });

  test('text has enough contrast on its own tint', () => {
    const tooFaint = TINTED.flatMap(({ what, on, roles, alpha }) =>
      on.flatMap((surface) =>
        roles
          .filter((role) => {
            // The same role is both text and tint. A higher alpha brings the background closer to
            // the text and lowers the contrast.
            const background = tinted(colors[role], alpha[scheme], colors[surface]);
            return contrastRatio(colors[role], background) < 4.5;
          })
          .map((role) => `${what} ${role} on ${surface}`),
      ),
    );
    expect(tooFaint).toEqual([]);
  });
});
