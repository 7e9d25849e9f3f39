/*
 * Draws a plant in a bowl before a round disc, with a tilted ring and a few sparkles around it.
 * The shapes have fixed coordinates in a space of 280 by 200, which the SVG scales to the wanted
 * width. Screen readers skip the drawing, and touches pass through it.
 */
import { View } from 'react-native';
import Svg, { Circle, Ellipse, G, Path } from 'react-native-svg';
import { brand } from './theme';

/**
 * Shades for this drawing alone; the other colours come from `brand`.
 */
const FOREST = '#062F2A';
const MOSS = '#22584E';
const SAGE = '#537D65';

/** A decorative drawing of a plant. Not used by a screen yet. */
export function WellnessArtwork({ size = 200 }: { size?: number }) {
  // Later shapes cover earlier ones, so their order matters. A width of 200 gives a height of 144,
  // while the view box needs only 200 × 200 / 280 ≈ 142.9, so the width limits the scale and
  // nothing is cut off.
  return (
    <View aria-hidden pointerEvents="none" style={{ width: size, height: 0.72 * size }}>
      <Svg width={size} height={0.72 * size} viewBox="0 0 280 200" fill="none">
        <Ellipse cx={140} cy={186} rx={84} ry={8} fill={FOREST} opacity={0.14} />
        <Circle cx={140} cy={98} r={80} fill={brand.teal} />
        <Circle cx={140} cy={98} r={70} stroke={MOSS} strokeWidth={1.5} />
        <G transform="rotate(-18 140 98)">
          <Ellipse cx={140} cy={98} rx={122} ry={34} stroke={brand.lavender} strokeWidth={2} />
          <Circle cx={262} cy={98} r={7} fill={brand.lime} />
          <Circle cx={34} cy={82} r={4.5} fill={brand.lavender} />
        </G>
        <Path d="M140 152V92" stroke={SAGE} strokeWidth={4} strokeLinecap="round" />
        <Path d="M140 118C112 118 96 98 98 70c26 0 42 18 42 48Z" fill={brand.lime} />
        <Path d="M140 104C140 74 156 56 184 54c2 30-16 50-44 50Z" fill={SAGE} />
        <Path
          d="M112 84c10 8 19 18 28 34M170 68c-12 9-22 20-30 36"
          stroke={FOREST}
          strokeWidth={2}
        />
        <Path d="M116 148h48a24 20 0 0 1-48 0Z" fill={brand.cream} />
        <Path d="M108 34q2 10 12 12-10 2-12 12-2-10-12-12 10-2 12-12Z" fill={brand.cream} />
        <Path d="M190 112q1.5 7 8 8-6.5 1-8 8-1.5-7-8-8 6.5-1 8-8Z" fill={brand.lime} />
      </Svg>
    </View>
  );
}
