import { createElement, Fragment } from 'react';
import { Defs, G, LinearGradient, Path, RadialGradient, Stop, Svg } from 'react-native-svg';
import type { Gradient } from './drawing/gradients';
import { VIEW_BOX } from './drawing/room';
import type { Shape } from './drawing/shapes';

function ShapeView({ shape, ids }: { shape: Shape; ids: string }) {
  if (shape.kind === 'group') {
    return <G transform={[...shape.matrix]}>{shapeViews(shape.shapes, ids)}</G>;
  }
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

/** Without keys, since the shapes keep their order: React updates only the changed ones. */
const shapeViews = (shapes: readonly Shape[], ids: string) =>
  createElement(Fragment, null, ...shapes.map((shape) => createElement(ShapeView, { shape, ids })));

function GradientView({ gradient, ids }: { gradient: Gradient; ids: string }) {
  const stops = gradient.stops.map(({ offset, colour, opacity = 1 }) => (
    <Stop key={offset} offset={offset} stopColor={colour} stopOpacity={opacity} />
  ));
  const id = gradient.name + ids;
  if (gradient.kind === 'radial') {
    const { cx, cy, r } = gradient;
    return (
      <RadialGradient id={id} cx={cx} cy={cy} r={r}>
        {stops}
      </RadialGradient>
    );
  }
  const { x1, y1, x2, y2 } = gradient;
  return (
    <LinearGradient id={id} x1={x1} y1={y1} x2={x2} y2={y2}>
      {stops}
    </LinearGradient>
  );
}

type LayerProps = {
  size: number;
  gradients: readonly Gradient[];
  shapes: readonly Shape[];
  /** A suffix for gradient ids, which are global in a page with several figures. */
  ids: string;
};

/** Renders shapes as one SVG element. */
export function Layer({ size, gradients, shapes, ids }: LayerProps) {
  return (
    <Svg width={size} height={size} viewBox={VIEW_BOX}>
      <Defs>
        {gradients.map((gradient) => (
          <GradientView key={gradient.name} gradient={gradient} ids={ids} />
        ))}
      </Defs>
      {shapeViews(shapes, ids)}
    </Svg>
  );
}
