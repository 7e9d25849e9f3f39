import type { Colour, GradientName } from './shapes';

type Stop = { offset: number; colour: Colour; opacity?: number };

export type Gradient = { name: GradientName; stops: readonly Stop[] } & (
  | { kind: 'linear'; x1: number; y1: number; x2: number; y2: number }
  | { kind: 'radial'; cx: number; cy: number; r: number }
);

export type RoomColours = {
  wall: readonly [Colour, Colour];
  floor: readonly [Colour, Colour];
  chair: readonly [Colour, Colour];
  windowLight: number;
  horizon: Colour;
  floorLines: Colour;
  backrestHighlight: Colour;
};

/** The colours that depend on the colour scheme; the figure looks the same in both. */
export const roomColours: Record<'light' | 'dark', RoomColours> = {
  light: {
    wall: ['#F2F1ED', '#DCDDD7'],
    floor: ['#D6D8D0', '#BFC4BA'],
    chair: ['#ADB4A9', '#727E72'],
    windowLight: 0.55,
    horizon: '#BAC1B5',
    floorLines: '#EDF0E9',
    backrestHighlight: '#D4DBCD',
  },
  dark: {
    wall: ['#252D2D', '#1A2222'],
    floor: ['#323B39', '#202826'],
    chair: ['#626D68', '#3C4944'],
    windowLight: 0.03,
    horizon: '#46504B',
    floorLines: '#737D71',
    backrestHighlight: '#86958C',
  },
};

function linear(
  name: GradientName,
  [x1, y1, x2, y2]: readonly [number, number, number, number],
  ...stops: readonly (readonly [offset: number, colour: Colour])[]
): Gradient {
  return {
    kind: 'linear',
    name,
    x1,
    y1,
    x2,
    y2,
    stops: stops.map(([offset, colour]) => ({ offset, colour })),
  };
}

/** Lit from the upper left, as the room is. */
export const figureGradients: readonly Gradient[] = [
  linear(
    'shirt',
    [0, 0, 1, 0.18],
    [0, '#56615D'],
    [0.38, '#3A4542'],
    [0.76, '#252F2C'],
    [1, '#1B2421'],
  ),
  linear(
    'pants',
    [0, 0, 1, 0.1],
    [0, '#414D46'],
    [0.35, '#303C35'],
    [0.75, '#202C26'],
    [1, '#17221D'],
  ),
  linear(
    'skin',
    [0, 0.1, 1, 0.3],
    [0, '#E1BFA1'],
    [0.34, '#CDA584'],
    [0.72, '#B78D6D'],
    [1, '#956D52'],
  ),
  linear('shoe', [0, 0, 1, 1], [0, '#E6E8DF'], [1, '#A7B1A5']),
];

export function roomGradients(room: RoomColours): readonly Gradient[] {
  return [
    linear('wall', [0, 0, 1, 1], [0, room.wall[0]], [1, room.wall[1]]),
    linear('floor', [0, 0, 0.7, 1], [0, room.floor[0]], [1, room.floor[1]]),
    linear('chair', [0, 0, 1, 0.3], [0, room.chair[0]], [1, room.chair[1]]),
    {
      kind: 'radial',
      name: 'light',
      cx: 0.18,
      cy: 0.07,
      r: 0.9,
      stops: [
        { offset: 0, colour: '#FFFFFF', opacity: room.windowLight },
        { offset: 1, colour: '#FFFFFF', opacity: 0 },
      ],
    },
    {
      kind: 'radial',
      name: 'shadow',
      cx: 0.5,
      cy: 0.5,
      r: 0.5,
      stops: [
        { offset: 0, colour: '#101814', opacity: 0.3 },
        { offset: 1, colour: '#101814', opacity: 0 },
      ],
    },
  ];
}
