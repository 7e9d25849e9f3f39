import { createElement, Fragment } from 'react';
import { Defs, LinearGradient, Path, Stop } from 'react-native-svg';
import { instructorOnScreen as look } from './body/looks';
import type { Shape } from './screen-painter';

type Stops = readonly [light: string, shade: string];

/** Everything is lit from the upper left: each piece of clothing by itself, the skin as a whole. */
const CLOTHES: Record<string, Stops> = {
  [look.top]: ['#7E9DBD', '#577494'],
  [look.trousers]: ['#5B6A64', '#303D38'],
  '#E9E7DF': ['#F4F3EE', '#C2BFB6'],
};
const SKIN: Stops = ['#D7B194', '#BE9272'];

export function GradientsView({ ids }: { ids: string }) {
  const stops = (colour: string, [light, shade]: Stops) => [
    <Stop key="light" offset={0} stopColor={light} />,
    <Stop key="own" offset={0.45} stopColor={colour} />,
    <Stop key="shade" offset={1} stopColor={shade} />,
  ];
  return (
    <Defs>
      {Object.entries(CLOTHES).map(([colour, pair]) => (
        <LinearGradient key={colour} id={idOf(colour, ids)} x1={0} y1={0} x2={1} y2={1}>
          {stops(colour, pair)}
        </LinearGradient>
      ))}
      <LinearGradient
        id={idOf(look.skin, ids)}
        gradientUnits="userSpaceOnUse"
        {...{ x1: 120, y1: 60, x2: 290, y2: 260 }}
      >
        {stops(look.skin, SKIN)}
      </LinearGradient>
    </Defs>
  );
}

const idOf = (colour: string, ids: string) => `${ids}${colour.slice(1)}`;

function ShapeView({ shape, ids }: { shape: Shape; ids: string }) {
  const { d, fill, stroke, width, opacity } = shape;
  const hasGradient = fill === look.skin || (fill !== undefined && fill in CLOTHES);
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
