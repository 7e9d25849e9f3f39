import type { Vec } from '../body/vector';
import type { Movement } from './movement';
import { both } from './parts';

/**
 * The hands around an imaginary ball of the given width in front of the chest. The wider the ball,
 * the more the hands are at its sides rather than in front of it.
 */
const ball = (width: number, height = 90, ahead = 38) => {
  const around = Math.max(0.15, 1 - width / 100);
  return both({
    hand: [width / 2 + 9 * around, height, ahead],
    elbow: [1, -0.6, -0.2],
    fingers: [0.35 - 1.35 * around, 0.1, 0.6],
    thumb: [0, 1, 0.15],
  });
};

const palmsDown = (height: number, ahead: number) =>
  both({
    hand: [15, height, ahead],
    elbow: [0.8, -0.8, -0.2],
    fingers: [-0.1, 0.05, 1],
    thumb: [-1, 0, 0],
  });

const onBelly = both({
  hand: [15, 74, 17],
  elbow: [1, -0.4, -0.5],
  fingers: [-1, -0.1, 0.15],
  thumb: [0, 1, 0.2],
});

const low = {
  hand: [22, 68, 26] as Vec,
  fingers: [0.1, -0.2, 1] as Vec,
  thumb: [-1, 0.2, 0] as Vec,
};

export const taiChiMovements: Record<string, Movement> = {
  'taichi-open-close#0': {
    seconds: 7,
    rest: ball(26),
    moments: {
      0: { ...ball(24, 86), chest: [4, 0, 0], head: [6, 0, 0] },
      0.45: { ...ball(31, 89), chest: [-3, 0, 0], head: [-1, 0, 0] },
    },
  },
  'taichi-open-close#1': {
    seconds: 7,
    rest: ball(20),
    moments: { 0: ball(16), 0.45: ball(112, 92, 20), 0.55: ball(112, 92, 20) },
  },
  'taichi-open-close#2': {
    seconds: 8,
    rest: ball(20),
    moments: {
      0: { ...ball(16, 82, 31), hips: [-10, 0, 0], chest: [18, 0, 0], head: [20, 0, 0] },
      0.45: { ...ball(114, 98, 16), chest: [-9, 0, 0], head: [-10, 0, 0] },
      0.55: { ...ball(114, 98, 16), chest: [-9, 0, 0], head: [-10, 0, 0] },
    },
  },
  'taichi-open-close#3': {
    seconds: 7,
    rest: ball(30, 84),
    moments: {
      0: {
        pelvis: [2, 56, 0],
        hips: [0, 4, 0],
        chest: [0, 14, 0],
        head: [2, 6, 0],
        handL: [-10, 88, 30],
        handR: [27, 80, 30],
      },
      0.5: {
        pelvis: [-2, 56, 0],
        hips: [0, -4, 0],
        chest: [0, -14, 0],
        head: [2, -6, 0],
        handL: [-27, 80, 30],
        handR: [10, 88, 30],
      },
    },
  },
  'taichi-cloud-hands#0': {
    seconds: 7,
    moments: {
      0: both({ ...low, elbow: [0.8, -0.6, -0.4] }),
      0.45: {
        ...both({
          hand: [54, 92, 14],
          fingers: [0.9, -0.1, 0.4],
          thumb: [0, 0.7, 0.7],
          elbow: [0.5, -0.9, -0.3],
        }),
        chest: [-4, 0, 0],
        head: [-4, 0, 0],
      },
    },
  },
  'taichi-cloud-hands#1': {
    seconds: 9,
    bothSides: true,
    moments: {
      0: {},
      0.22: {
        handR: [0, 86, 34],
        fingersR: [-0.9, 0.2, 0.3],
        thumbR: [0, 1, 0],
        elbowR: [1, -0.6, 0],
      },
      0.45: {
        handR: [5, 103, 40],
        fingersR: [-0.6, 0.75, 0.1],
        thumbR: [0.5, 0.6, -0.4],
        elbowR: [1, -0.7, 0],
        head: [0, 0, 8],
        chest: [0, 0, 5],
      },
      0.66: {
        handR: [48, 108, 20],
        fingersR: [0.6, 0.7, 0.2],
        thumbR: [-0.5, 0.6, 0],
        elbowR: [0.5, -1, 0],
        head: [0, 0, 32],
        chest: [0, 0, 14],
      },
      0.84: {
        handR: [40, 82, 22],
        fingersR: [0.7, -0.3, 0.5],
        thumbR: [0, 0.8, 0.5],
        elbowR: [0.6, -0.8, -0.2],
        head: [2, 0, 14],
        chest: [0, 0, 6],
      },
    },
  },
  'taichi-cloud-hands#2': {
    seconds: 8,
    bothSides: true,
    rest: both({ elbow: [1, -0.7, 0] }),
    moments: {
      0: {
        handL: [-40, 104, 22],
        fingersL: [-0.4, 0.8, 0.3],
        thumbL: [0.7, 0.4, 0],
        handR: [8, 76, 30],
        fingersR: [-0.9, 0, 0.4],
        thumbR: [0, 1, 0],
        chest: [0, 0, -18],
        head: [0, 0, -24],
      },
      0.5: {
        handL: [-14, 90, 34],
        fingersL: [0.3, 0.1, 0.9],
        thumbL: [0.5, 0.8, 0],
        handR: [7, 96, 37],
        fingersR: [-0.7, 0.65, 0.2],
        thumbR: [0.3, 0.8, 0],
      },
    },
  },
  'taichi-cloud-hands#3': {
    seconds: 8,
    posterAt: 0.1,
    moments: {
      0: { ...onBelly, chest: [3, 0, 0], head: [8, 0, 0] },
      0.2: { ...onBelly, chest: [1, 0, 0], head: [6, 0, 0] },
      0.55: {
        ...both({
          hand: [42, 90, 26],
          elbow: [0.9, -0.7, -0.3],
          fingers: [0.1, 0.1, 1],
          thumb: [-0.4, 0.9, 0],
        }),
        chest: [-4, 0, 0],
        head: [0, 0, 0],
      },
    },
  },
  'taichi-balance-seated#0': {
    seconds: 6,
    moments: {
      0: { chest: [3, 0, 0], head: [6, 0, 0], ...both({ toes: [0.25, 0.28, 1] }) },
      0.5: {
        chest: [-3, 0, 0],
        head: [-3, 0, 0],
        ...both({ foot: [13, 12, 42], toes: [0.25, -0.22, 1], shoulder: [0.5, 1, 0] }),
      },
    },
  },
  'taichi-balance-seated#1': {
    seconds: 6,
    moments: {
      0: { hips: [-8, 0, 0], chest: [-9, 0, 0], head: [0, 0, 0] },
      0.5: {
        pelvis: [0, 56.5, 3],
        hips: [20, 0, 0],
        chest: [27, 0, 0],
        head: [10, 0, 0],
        ...both({ hand: [13, 63, 39] }),
      },
    },
  },
  'taichi-balance-seated#2': {
    seconds: 7,
    moments: {
      0: { hips: [-8, 0, 0], chest: [-9, 0, 0], ...palmsDown(66, 24) },
      0.5: {
        pelvis: [0, 56.5, 3],
        hips: [14, 0, 0],
        chest: [18, 0, 0],
        head: [2, 0, 0],
        ...palmsDown(100, 58),
      },
    },
  },
  'taichi-breath-flow#0': {
    seconds: 6,
    moments: {
      0: { ...palmsDown(67, 34), chest: [3, 0, 0], head: [5, 0, 0] },
      0.5: { ...palmsDown(97, 46), chest: [-3, 0, 0], head: [-2, 0, 0] },
    },
  },
  'taichi-breath-flow#1': {
    seconds: 8,
    moments: {
      0: { ...palmsDown(67, 34), chest: [4, 0, 0], head: [7, 0, 0] },
      0.32: { ...palmsDown(97, 46), chest: [-3, 0, 0], head: [-2, 0, 0] },
    },
  },
  'taichi-breath-flow#2': {
    seconds: 8,
    moments: {
      0: { ...palmsDown(67, 32), chest: [3, 0, 0], head: [5, 0, 0] },
      0.4: { ...palmsDown(101, 42), chest: [-4, 0, 0], head: [-4, 0, 0] },
      0.55: { ...palmsDown(102, 44), chest: [-4, 0, 0], head: [-4, 0, 0] },
      0.78: { ...palmsDown(84, 46), chest: [0, 0, 0], head: [2, 0, 0] },
    },
  },
};
