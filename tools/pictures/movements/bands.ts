import type { Vec } from '../body/vector';
import type { Movement } from './movement';
import { both } from './parts';

const holding = (hand: Vec, elbow: Vec = [0.7, -0.7, -0.5]) =>
  both({ hand, elbow, fingers: [-0.2, 0.1, 1], thumb: [-0.2, 1, 0], grip: 1 });

const apart = (hand: Vec, elbow: Vec = [0.9, -0.8, 0]) =>
  both({ hand, elbow, fingers: [-0.3, 0.35, 0.85], thumb: [-1, 0.3, 0.3], grip: 1 });

const palmsRest = both({ hand: [14, 63, 32] });

const feetTogether = both({ foot: [9, 9, 44], toes: [0.1, 0, 1] });

export const bandMovements: Record<string, Movement> = {
  'band-row-seated#0': {
    seconds: 6,
    band: 'under feet',
    rest: { ...feetTogether, ...holding([13, 62, 38]) },
    moments: {
      0: { chest: [20, 0, 0], hips: [8, 0, 0], head: [30, 0, 0], ...holding([13, 60, 42]) },
      0.5: { chest: [14, 0, 0], hips: [5, 0, 0], head: [26, 0, 0], ...holding([14, 70, 36]) },
    },
  },
  'band-row-seated#1': {
    turn: -50,
    seconds: 4,
    band: 'under feet',
    rest: { ...feetTogether },
    moments: {
      0: { ...holding([14, 72, 50]), chest: [3, 0, 0] },
      0.42: {
        ...holding([19, 80, 14], [0.35, -0.2, -1]),
        chest: [-4, 0, 0],
        ...both({ shoulder: [0, 0, -2] }),
      },
      0.55: {
        ...holding([19, 80, 14], [0.35, -0.2, -1]),
        chest: [-4, 0, 0],
        ...both({ shoulder: [0, 0, -2] }),
      },
    },
  },
  'band-row-seated#2': {
    turn: -16,
    seconds: 5,
    band: 'under feet',
    rest: { ...feetTogether },
    moments: {
      0: holding([15, 72, 42]),
      0.42: { ...holding([54, 96, 16], [0.2, -0.6, -1]), head: [-3, 0, 0] },
      0.55: { ...holding([54, 96, 16], [0.2, -0.6, -1]), head: [-3, 0, 0] },
    },
  },
  'band-row-seated#3': {
    seconds: 3,
    band: 'on floor',
    rest: both({ elbow: [0.5, 0, -1], thumb: [-0.9, 0.2, 0.8] }),
    moments: {
      0: both({ hand: [28, 50, 6], fingers: [0.35, -1, 0.2] }),
      0.25: both({ hand: [30, 53, 9], fingers: [-0.15, -1, 0.3] }),
      0.5: both({ hand: [28, 50, 6], fingers: [0.35, -1, 0.2] }),
      0.75: both({ hand: [30, 53, 9], fingers: [-0.15, -1, 0.3] }),
    },
  },
  'band-press#0': {
    seconds: 6,
    band: 'behind back',
    moments: {
      0: { ...holding([20, 88, 26]), head: [20, 0, -12] },
      0.25: { ...holding([21, 88, 30]), head: [20, 0, -14] },
      0.5: { ...holding([20, 88, 26]), head: [20, 0, 12] },
      0.75: { ...holding([21, 88, 30]), head: [20, 0, 14] },
    },
  },
  'band-press#1': {
    seconds: 4.4,
    band: 'behind back',
    moments: {
      0: holding([21, 90, 20]),
      0.42: { ...holding([15, 94, 53]), chest: [2, 0, 0] },
      0.55: { ...holding([15, 94, 53]), chest: [2, 0, 0] },
    },
  },
  'band-press#2': {
    seconds: 7,
    posterAt: 0.75,
    band: 'behind back',
    bothSides: true,
    moments: {
      0: holding([21, 90, 20]),
      0.42: { ...holding([21, 90, 20]), handR: [13, 94, 53], chest: [0, 0, -6] },
      0.6: { ...holding([21, 90, 20]), handR: [13, 94, 53], chest: [0, 0, -6] },
    },
  },
  'band-legs#0': {
    seconds: 6,
    band: 'above knees',
    rest: {
      hips: [10, 0, 0],
      chest: [24, 0, 0],
      head: [30, 0, 0],
      ...both({ elbow: [1, -0.1, -0.5], fingers: [-0.7, -0.5, 0.6] }),
    },
    moments: {
      0: both({ hand: [20, 61, 33] }),
      0.3: both({ hand: [19, 64, 28] }),
      0.6: both({ hand: [20, 62, 35] }),
    },
  },
  'band-legs#1': {
    seconds: 4,
    band: 'above knees',
    rest: { ...both({ hand: [24, 50, 4], fingers: [0.1, -0.6, 1], thumb: [-0.5, 0.3, 0.5] }) },
    moments: {
      0: both({ foot: [10, 9, 42], toes: [0.1, 0, 1] }),
      0.45: both({ foot: [25, 9, 47], toes: [0.45, 0, 1], knee: [0.55, 1, 0.6] }),
      0.55: both({ foot: [25, 9, 47], toes: [0.45, 0, 1], knee: [0.55, 1, 0.6] }),
    },
  },
  'band-legs#2': {
    seconds: 8,
    band: 'above knees',
    rest: { ...both({ hand: [24, 50, 4], fingers: [0.1, -0.6, 1], thumb: [-0.5, 0.3, 0.5] }) },
    moments: {
      0: both({ foot: [10, 9, 42], toes: [0.1, 0, 1] }),
      0.22: both({ foot: [25, 9, 46], toes: [0.45, 0, 1], knee: [0.55, 1, 0.6] }),
      0.5: {
        ...both({ foot: [25, 9, 46], toes: [0.45, 0, 1], knee: [0.55, 1, 0.6] }),
        chest: [-3, 0, 0],
      },
      0.78: both({ foot: [25, 9, 46], toes: [0.45, 0, 1], knee: [0.55, 1, 0.6] }),
    },
  },
  'band-posture#0': {
    seconds: 7,
    band: 'between hands',
    moments: {
      0: { ...apart([20, 86, 38]), head: [22, 0, -18] },
      0.5: { ...apart([24, 87, 38]), head: [22, 0, 18] },
    },
  },
  'band-posture#1': {
    seconds: 4.4,
    band: 'between hands',
    moments: {
      0: apart([17, 93, 42]),
      0.42: { ...apart([48, 95, 28], [0.4, -0.8, -0.5]), chest: [-5, 0, 0], head: [-2, 0, 0] },
      0.55: { ...apart([48, 95, 28], [0.4, -0.8, -0.5]), chest: [-5, 0, 0], head: [-2, 0, 0] },
    },
  },
  'band-posture#2': {
    seconds: 6,
    band: 'between hands',
    moments: {
      0: apart([33, 82, 36]),
      0.25: apart([36, 118, 38], [1, -0.4, 0]),
      0.48: { ...apart([36, 145, 8], [1, 0, 0]), head: [-5, 0, 0] },
      0.58: { ...apart([36, 145, 8], [1, 0, 0]), head: [-5, 0, 0] },
      0.8: apart([36, 118, 38], [1, -0.4, 0]),
    },
  },
  'band-posture#3': {
    seconds: 7,
    band: 'on floor',
    rest: palmsRest,
    moments: {
      0: { chest: [5, 0, 0], head: [7, 0, 0], hips: [-4, 0, 0] },
      0.42: {
        pelvis: [0, 57, 0],
        chest: [-5, 0, 0],
        head: [-6, 0, 0],
        ...both({ shoulder: [0.5, 0, -1] }),
      },
    },
  },
};
