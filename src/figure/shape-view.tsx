import { createElement, Fragment } from 'react';
import { Defs, LinearGradient, Path, Stop } from 'react-native-svg';
import { instructor, instructress } from './body/appearance';
import type { Point } from './body/outline';
import type { Shape } from './screen-painter';

type Stops = readonly [light: string, shade: string];

/** Everything is lit from the upper left: shirt and shoes each by themselves, */
const BY_ITSELF: Record<string, Stops> = {
  [instructor.top]: ['#7E9DBD', '#577494'],
  [instructress.top]: ['#C58775', '#9A5F4D'],
  '#E9E7DF': ['#F4F3EE', '#C2BFB6'],
};
/** and as a whole what is drawn in several pieces. */
const AS_A_WHOLE: Record<string, { stops: Stops; from: Point; to: Point }> = {
  [instructor.skin]: { stops: ['#D7B194', '#BE9272'], from: [120, 60], to: [290, 260] },
  [instructress.skin]: { stops: ['#E2BB9E', '#CB9E7E'], from: [120, 60], to: [290, 260] },
  [instructor.trousers]: { stops: ['#7C8E86', '#52625B'], from: [90, 200], to: [260, 400] },
  [instructor.trousersFar]: { stops: ['#65766F', '#45544D'], from: [90, 200], to: [260, 400] },
};

export function GradientsView({ ids }: { ids: string }) {
  const stops = (colour: string, [light, shade]: Stops) => [
    <Stop key="light" offset={0} stopColor={light} />,
    <Stop key="own" offset={0.45} stopColor={colour} />,
    <Stop key="shade" offset={1} stopColor={shade} />,
  ];
  return (
    <Defs>
      {Object.entries(BY_ITSELF).map(([colour, pair]) => (
        <LinearGradient key={colour} id={idOf(colour, ids)} x1={0} y1={0} x2={1} y2={1}>
          {stops(colour, pair)}
        </LinearGradient>
      ))}
      {Object.entries(AS_A_WHOLE).map(([colour, { stops: pair, from, to }]) => (
        <LinearGradient
          key={colour}
          id={idOf(colour, ids)}
          gradientUnits="userSpaceOnUse"
          {...{ x1: from[0], y1: from[1], x2: to[0], y2: to[1] }}
        >
          {stops(colour, pair)}
        </LinearGradient>
      ))}
    </Defs>
  );
}

const idOf = (colour: string, ids: string) => `${ids}${colour.slice(1)}`;

function ShapeView({ shape, ids }: { shape: Shape; ids: string }) {
  const { d, fill, stroke, width, opacity } = shape;
  const hasGradient = fill !== undefined && (fill in BY_ITSELF || fill in AS_A_WHOLE);
  return (
    <Path
      d={d}
      fill={hasGradient ? `url(#${idOf(fill, ids)})` : (fill ?? 'none')}
      {...(stroke && {
        stroke,
        strokeWidth: width,
        strokeLinecap: 'round',
        strokeLinejoin: 'round',
      })}
      {...(opacity !== undefined && { opacity })}
    />
  );
}

type ShapesViewProps = { shapes: readonly Shape[]; ids: string };

/** Shapes keep their places from frame to frame, so what did not change is not drawn again. */
export function ShapesView({ shapes, ids }: ShapesViewProps) {
  const views = shapes.map((shape) => createElement(ShapeView, { shape, ids }));
  return createElement(Fragment, null, ...views);
}
