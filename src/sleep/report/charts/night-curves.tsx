import { useId } from 'react';
import { Defs, G, LinearGradient, Path, Stop } from 'react-native-svg';
import type { CurvePath } from './curve';
import { nightColors } from './night-colors';
import { NIGHT_WIDTH } from './night-units';

type NightCurvesProps = {
  curves: readonly CurvePath[];
  /** The gradient below the curve: the y of its ends, and the opacity at each. */
  area: { top: number; bottom: number; from: number; to: number };
  width: number;
  glow: { width: number; opacity: number };
};

const { cyan, violet } = nightColors;

/** Draws curves with one gradient across the whole night, whatever gaps are between them. */
export function NightCurves({ curves, area, width, glow }: NightCurvesProps) {
  // SVG ids are global, and the page may contain several charts.
  const id = useId().replace(/\W/g, '');
  // A gradient that is relative to the bounding box would not be drawn on a level line.
  const acrossNight = { x1: 0, y1: 0, x2: NIGHT_WIDTH, y2: 0 };
  const down = { x1: 0, y1: area.top, x2: 0, y2: area.bottom };
  return (
    <>
      <Defs>
        <LinearGradient id={`${id}line`} gradientUnits="userSpaceOnUse" {...acrossNight}>
          <Stop offset={0} stopColor={violet} />
          <Stop offset={1} stopColor={cyan} />
        </LinearGradient>
        <LinearGradient id={`${id}area`} gradientUnits="userSpaceOnUse" {...down}>
          <Stop offset={0} stopColor={cyan} stopOpacity={area.from} />
          <Stop offset={1} stopColor={violet} stopOpacity={area.to} />
        </LinearGradient>
      </Defs>
      {curves.map((curve) => (
        <G key={curve.line} fill="none" strokeLinejoin="round" strokeLinecap="round">
          <Path d={curve.area} fill={`url(#${id}area)`} />
          <Path
            d={curve.line}
            stroke={cyan}
            strokeWidth={glow.width}
            strokeOpacity={glow.opacity}
          />
          <Path d={curve.line} stroke={`url(#${id}line)`} strokeWidth={width} />
        </G>
      ))}
    </>
  );
}
