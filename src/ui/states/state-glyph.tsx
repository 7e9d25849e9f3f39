/*
 * Draws the icon of a state from a table of vector shapes. `StateGlyph` sets size, stroke and
 * colour once on the outer `Svg`, and the shapes inherit them, so a table entry holds only
 * geometry unless it has to differ.
 */
import type { ReactNode } from 'react';
import Svg, { Circle, Path, Rect } from 'react-native-svg';

export type StateKind =
  'loading' | 'empty' | 'partial' | 'error' | 'offline' | 'permission' | 'syncPending' | 'success';

/**
 * Shared by three of the shapes.
 */
const ring = <Circle cx={12} cy={12} r={9} />;

/**
 * Coordinates are on the 24 by 24 grid of the `viewBox`. The tiny line `h.01` in `error` shows as
 * a dot, because the line caps are round. The type demands a shape for each new state.
 */
const SHAPES: Record<Exclude<StateKind, 'loading'>, ReactNode> = {
  empty: (
    <>
      <Rect x={4} y={3} width={16} height={18} rx={3} />
      <Path d="M8 8h8M8 12h5M8 16h3" />
    </>
  ),
  partial: (
    <>
      {ring}
      <Path d="M12 3v9h9" />
    </>
  ),
  error: (
    <>
      {ring}
      <Path d="M12 7v6M12 17h.01" />
    </>
  ),
  offline: (
    <>
      <Path d="M3 8a15 15 0 0 1 18 0M6.5 12a9 9 0 0 1 11 0M10 16a3.5 3.5 0 0 1 4 0" />
      <Path d="M3 3l18 18" />
      <Circle cx={12} cy={20} r={0.7} fill="currentColor" stroke="none" />
    </>
  ),
  permission: (
    <>
      <Rect x={5} y={10} width={14} height={11} rx={2} />
      <Path d="M8 10V7a4 4 0 0 1 8 0v3M12 14v3" />
    </>
  ),
  syncPending: (
    <>
      <Path d="M20 8A8 8 0 0 0 6.5 6L4 8M4 3v5h5" />
      <Path d="M4 16a8 8 0 0 0 13.5 2l2.5-2M15 16h5v5" />
    </>
  ),
  success: (
    <>
      {ring}
      <Path d="M8 12l3 3 5-6" />
    </>
  ),
};

type StateGlyphProps = { state: keyof typeof SHAPES; color: string };

export function StateGlyph({ state, color }: StateGlyphProps) {
  return (
    <Svg
      width={20}
      height={20}
      viewBox="0 0 24 24"
      color={color}
      fill="none"
      stroke="currentColor"
      strokeWidth={1.7}
      strokeLinecap="round"
      strokeLinejoin="round"
    >
      {SHAPES[state]}
    </Svg>
  );
}
