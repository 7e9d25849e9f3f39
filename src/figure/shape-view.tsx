import { createElement, Fragment } from 'react';
import { Defs, G, LinearGradient, Path, RadialGradient, Stop } from 'react-native-svg';
import type { Gradient } from './drawing/gradients';
import type { PathShape, Shape } from './drawing/shapes';

function PathView({ shape, ids }: { shape: PathShape; ids: string }) {
  const { d, fill, stroke, width, opacity } = shape;
  const paint = fill === undefined || fill.startsWith('#') ? fill : `url(#${fill}${ids})`;
  return (
    <Path
      d={d}
      fill={paint ?? 'none'}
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

function ShapeView({ shape, ids }: { shape: Shape; ids: string }) {
  if (shape.kind === 'path') return <PathView shape={shape} ids={ids} />;
  return (
    <G transform={[...shape.matrix]}>
      <ShapesView shapes={shape.shapes} ids={ids} />
    </G>
  );
}

type ShapesViewProps = { shapes: readonly Shape[]; ids: string };

/** Shapes keep their places from frame to frame, so what did not change is not drawn again. */
export function ShapesView({ shapes, ids }: ShapesViewProps) {
  const views = shapes.map((shape) => createElement(ShapeView, { shape, ids }));
  return createElement(Fragment, null, ...views);
}

type GradientsViewProps = { gradients: readonly Gradient[]; ids: string };

export function GradientsView({ gradients, ids }: GradientsViewProps) {
  return (
    <Defs>
      {gradients.map((gradient) => {
        const stops = gradient.stops.map(({ offset, colour, opacity = 1 }) => (
          <Stop key={offset} offset={offset} stopColor={colour} stopOpacity={opacity} />
        ));
        const id = gradient.name + ids;
        if (gradient.kind === 'radial') {
          const { cx, cy, r } = gradient;
          return (
            <RadialGradient key={id} id={id} cx={cx} cy={cy} r={r}>
              {stops}
            </RadialGradient>
          );
        }
        const { x1, y1, x2, y2, inScene } = gradient;
        return (
          <LinearGradient
            key={id}
            id={id}
            {...{ x1, y1, x2, y2 }}
            gradientUnits={inScene ? 'userSpaceOnUse' : 'objectBoundingBox'}
          >
            {stops}
          </LinearGradient>
        );
      })}
    </Defs>
  );
}
