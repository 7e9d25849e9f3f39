// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { beforeEach, describe, expect, test, vi } from 'vitest';
import { contrastRatio, hexToRgb, ThemeProvider, useTheme, withAlpha } from '.';

/** A mock of `matchMedia` whose results can change while the application runs. */
const system = vi.hoisted(() => {
  // Keyed by the query's text, so that objects made separately for the same query share their
  // listeners and their answer.
  const listeners = new Map<string, Set<(event: { matches: boolean }) => void>>();
  const wishes = new Map<string, boolean>();
  const listenersOf = (query: string) => {
    // A new set is stored at once, so that a listener added to it is found again by the next call.
    const known = listeners.get(query) ?? new Set();
    listeners.set(query, known);
    return known;
  };
  // jsdom has no `matchMedia` of its own. `vi.hoisted` runs this before the imports, so that
  // modules that ask for it while loading find it too.
  window.matchMedia = ((query: string) => {
    const add = (listener: (event: { matches: boolean }) => void) =>
      listenersOf(query).add(listener);
    const remove = (listener: (event: { matches: boolean }) => void) =>
      listenersOf(query).delete(listener);
    return {
      // A getter, so that an object made earlier still reports the latest wish. A query that was
      // never set is false.
      get matches() {
        return wishes.get(query) ?? false;
      },
      addListener: add,
      removeListener: remove,
      addEventListener: (_: string, listener: () => void) => add(listener),
      removeEventListener: (_: string, listener: () => void) => remove(listener),
    };
  }) as unknown as typeof window.matchMedia;
  return {
    wish(query: string, matches: boolean) {
      // Stored before the listeners run, so that a listener that reads `matches` again sees the
      // new value.
      wishes.set(query, matches);
      for (const listener of listenersOf(query)) listener({ matches });
    },
  };
});

const DARK = '(prefers-color-scheme: dark)';
const STILL = '(prefers-reduced-motion: reduce)';

// The mock outlives each test, so both queries go back to false before the next one.
beforeEach(() => {
  system.wish(DARK, false);
  system.wish(STILL, false);
});

type Given = Omit<Parameters<typeof ThemeProvider>[0], 'children'>;

/**
 * Renders the hook inside a provider with the given props. The returned `result` is live: read
 * `current` again after each change, since a theme taken from it earlier keeps its old values.
 */
async function themeFor(given: Given) {
  const wrapper = ({ children }: PropsWithChildren) => (
    <ThemeProvider {...given}>{children}</ThemeProvider>
  );
  const { result } = renderHook(useTheme, { wrapper });
  // Lets the first, asynchronous read of the reduced-motion setting settle inside `act`, so that
  // its state update is applied before the test looks.
  await act(async () => undefined);
  return result;
}

test('the system preference follows the phone while the application runs', async () => {
  const follows = await themeFor({ preference: 'system' });
  const stays = await themeFor({ preference: 'light' });
  expect(follows.current.scheme).toBe('light');

  // Both providers are mounted by now, so the same event reaches the page for both; only the one
  // that follows the system may turn dark.
  act(() => system.wish(DARK, true));

  expect(follows.current.scheme).toBe('dark');
  expect(follows.current.colors.bg).toBe('#121925');
  expect(stays.current.scheme).toBe('light');
});

test('motion is reduced if either the settings or the phone ask for it', async () => {
  const byPhone = await themeFor({ preference: 'light' });
  const bySettings = await themeFor({ preference: 'light', reduceMotion: true });
  // A function, because each step has to read the current themes afresh.
  const seen = () => [byPhone.current.reduceMotion, bySettings.current.reduceMotion];
  expect(seen()).toEqual([false, true]);

  act(() => system.wish(STILL, true));
  expect(seen()).toEqual([true, true]);

  // The wish from the settings has to remain when the phone takes its own back.
  act(() => system.wish(STILL, false));
  expect(seen()).toEqual([false, true]);
});

// Sizes and line heights are rounded separately: `caption` at 1.5 is 13 × 1.5 = 19.5, so 20, on 18
// × 1.5 = 27.
test.each([
  { textScale: 1, variant: 'body', size: 16, leading: 24 },
  { textScale: 1.15, variant: 'h2', size: 25, leading: 35 },
  { textScale: 1.15, variant: 'mega', size: 51, leading: 60 },
  { textScale: 1.3, variant: 'tiny', size: 16, leading: 21 },
  { textScale: 1.5, variant: 'caption', size: 20, leading: 27 },
] as const)('$variant at text scale $textScale is $size on $leading', async (given) => {
  const theme = await themeFor({ preference: 'light', textScale: given.textScale });
  expect(theme.current.size(given.variant)).toBe(given.size);
  expect(theme.current.leading(given.variant)).toBe(given.leading);
});

test('useTheme outside the provider throws', () => {
  expect(() => renderHook(useTheme)).toThrow('useTheme חייב להיות בתוך ThemeProvider');
});

describe('colours', () => {
  test('are parsed in long and short form', () => {
    expect(hexToRgb('#315EC9')).toEqual({ r: 49, g: 94, b: 201 });
    // In the short form each digit stands for a pair, so f means ff, which is 255.
    expect(hexToRgb('#fff')).toEqual({ r: 255, g: 255, b: 255 });
    expect(withAlpha('#315EC9', 0.2)).toBe('rgba(49, 94, 201, 0.2)');
  });

  test('contrast does not depend on the order', () => {
    // White has a luminance of 1 and black of 0, so the ratio is (1 + 0.05) / (0 + 0.05) = 21,
    // give or take a floating-point error.
    expect(contrastRatio('#FFFFFF', '#000000')).toBeCloseTo(21);
    expect(contrastRatio('#000000', '#FFFFFF')).toBeCloseTo(21);
    expect(contrastRatio('#315EC9', '#315EC9')).toBe(1);
  });
});
