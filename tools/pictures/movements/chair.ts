import { byChest } from '../body/posture';
import type { Movement } from './movement';
import { both } from './parts';

const handsOnBody = {
  handL: [-13, 76, 18],
  elbowL: [-1, -0.5, -0.4],
  fingersL: [1, -0.15, 0.1],
  thumbL: [0, 1, 0.2],
  handR: [12, 92, 18],
  elbowR: [1, -0.7, -0.2],
  fingersR: [-1, 0.2, 0.1],
  thumbR: [0, 1, 0.2],
} as const;

const legForward = { footR: [14, 16, 68], toesR: [0.2, -0.35, 1] } as const;

const fingertipsOnShoulders = (turn: number) => {
  const chest = [0, 0, turn] as const;
  return {
    chest,
    head: [0, 0, turn * 0.8] as const,
    handL: byChest({ chest }, [-25, -4, 11]),
    handR: byChest({ chest }, [25, -4, 11]),
  };
};

export const chairMovements: Record<string, Movement> = {
  'chair-wakeup#0': {
    seconds: 6,
    posterAt: 0.5,
    moments: {
      0: { hips: [-5, 0, 0], chest: [9, 0, 0], head: [9, 0, 0] },
      0.45: {
        pelvis: [0, 57, 0],
        chest: [-4, 0, 0],
        head: [-5, 0, 0],
        ...both({ shoulder: [0.5, 0, -1] }),
      },
      0.55: {
        pelvis: [0, 57, 0],
        chest: [-4, 0, 0],
        head: [-5, 0, 0],
        ...both({ shoulder: [0.5, 0, -1] }),
      },
    },
  },
  'chair-wakeup#1': {
    turn: -46,
    seconds: 4,
    moments: {
      0: both({ shoulder: [0, 0, 3.5] }),
      0.25: both({ shoulder: [-1, 5.5, 0.5] }),
      0.5: { chest: [-3, 0, 0], ...both({ shoulder: [0.5, 2.5, -5] }) },
      0.75: both({ shoulder: [0, -1.5, -0.5] }),
    },
  },
  'chair-wakeup#2': {
    seconds: 9,
    bothSides: true,
    moments: { 0: {}, 0.4: { head: [2, 27, 0] }, 0.7: { head: [2, 27, 0] } },
  },
  'chair-wakeup#3': {
    turn: -56,
    seconds: 8,
    bothSides: true,
    posterAt: 0.7,
    moments: {
      0: {},
      0.2: legForward,
      0.4: { ...legForward, toesR: [0.15, 1, 0.45] },
      0.58: legForward,
      0.76: { ...legForward, toesR: [0.15, 1, 0.45] },
    },
  },
  'chair-wakeup#4': {
    seconds: 7,
    rest: handsOnBody,
    moments: {
      0: { chest: [4, 0, 0], head: [10, 0, 0] },
      0.42: { chest: [-5, 0, 0], head: [-8, 0, 0], ...both({ shoulder: [0.5, 0.6, -1] }) },
    },
  },
  'chair-legs#0': {
    seconds: 8,
    bothSides: true,
    posterAt: 0.75,
    moments: {
      0: {},
      0.4: { footR: [13, 46, 82], toesR: [0.1, 0.9, 0.5], chest: [-3, 0, 0] },
      0.62: { footR: [13, 46, 82], toesR: [0.1, 0.9, 0.5], chest: [-3, 0, 0] },
    },
  },
  'chair-legs#1': {
    seconds: 3,
    moments: { 0: {}, 0.45: both({ toes: [0.25, 0.6, 1] }), 0.6: both({ toes: [0.25, 0.6, 1] }) },
  },
  'chair-legs#2': {
    seconds: 2.4,
    bothSides: true,
    posterAt: 0.75,
    rest: both({
      hand: [21, 74, 14],
      fingers: [-0.1, 0.2, 1],
      thumb: [-0.3, 1, 0],
      grip: 1,
      elbow: [0.3, -0.4, -1],
    }),
    moments: {
      0: {},
      0.5: {
        footR: [12, 27, 38],
        toesR: [0.15, -0.25, 1],
        handL: [-19, 84, 24],
        handR: [23, 70, -4],
      },
    },
  },
  'chair-legs#3': {
    seconds: 6,
    moments: {
      0: {},
      0.4: {
        pelvis: [0, 58, 7],
        hips: [26, 0, 0],
        chest: [38, 0, 0],
        head: [16, 0, 0],
        ...both({ hand: [13, 63, 40] }),
      },
      0.55: {
        pelvis: [0, 61, 11],
        hips: [30, 0, 0],
        chest: [40, 0, 0],
        head: [14, 0, 0],
        ...both({ hand: [13, 63, 41] }),
      },
    },
  },
  'chair-legs#4': {
    seconds: 7,
    moments: {
      0: {},
      0.42: {
        ...both({ foot: [14, 9, 66], toes: [0.2, 0.25, 1], hand: [13.5, 60, 27] }),
        chest: [-5, 0, 0],
        head: [-5, 0, 0],
      },
      0.6: {
        ...both({ foot: [14, 9, 66], toes: [0.2, 0.25, 1], hand: [13.5, 60, 27] }),
        chest: [-3, 0, 0],
        head: [-2, 0, 0],
      },
    },
  },
  'chair-core#0': {
    seconds: 6,
    rest: both({ elbow: [0.5, -1, -0.3], fingers: [0.05, 1, 0.1], thumb: [-1, 0, 0.1] }),
    moments: {
      0: { ...both({ hand: [29, 101, 13] }), chest: [4, 0, 0], head: [4, 0, 0] },
      0.45: { ...both({ hand: [38, 106, 8] }), chest: [-5, 0, 0], head: [-4, 0, 0] },
    },
  },
  'chair-core#1': {
    turn: -56,
    seconds: 5,
    moments: {
      0: { hips: [6, 0, 0], chest: [-4, 0, 0], head: [-2, 0, 0] },
      0.5: { pelvis: [0, 55, 3], hips: [-24, 0, 0], chest: [26, 0, 0], head: [30, 0, 0] },
    },
  },
  'chair-core#2': {
    seconds: 8,
    bothSides: true,
    rest: both({ elbow: [1, -0.25, 0.6], fingers: [-0.8, 0.25, -0.5], thumb: [0, -0.6, -0.6] }),
    moments: {
      0: fingertipsOnShoulders(0),
      0.45: fingertipsOnShoulders(34),
      0.6: fingertipsOnShoulders(34),
    },
  },
  'chair-core#3': {
    seconds: 8,
    bothSides: true,
    posterAt: 0.75,
    moments: {
      0: {},
      0.24: { handR: [22, 92, 44], fingersR: [0, 0.3, 1], thumbR: [-0.6, 0.8, 0] },
      0.48: {
        handR: [21, 136, 42],
        fingersR: [0, 0.75, 0.7],
        thumbR: [-1, 0, 0],
        head: [-8, 0, 0],
      },
      0.6: { handR: [21, 136, 42], fingersR: [0, 0.75, 0.7], thumbR: [-1, 0, 0], head: [-8, 0, 0] },
      0.8: { handR: [35, 108, 34], fingersR: [0.1, 0.4, 0.9], thumbR: [-0.8, 0.6, 0] },
    },
  },
  'chair-evening#0': {
    seconds: 8,
    moments: {
      0: { chest: [5, 0, 0], head: [9, 0, 0], ...both({ shoulder: [0, -1.5, 0.5] }) },
      0.36: { chest: [-4, 0, 0], head: [-3, 0, 0], ...both({ shoulder: [0.5, 0.8, -0.5] }) },
    },
  },
  'chair-evening#1': {
    seconds: 6,
    moments: {
      0: { chest: [3, 0, 0], head: [6, 0, 0], ...both({ shoulder: [0, -2, 0.5] }) },
      0.3: { ...both({ shoulder: [-1, 4.8, 0] }) },
      0.45: { ...both({ shoulder: [-1, 4.8, 0] }) },
    },
  },
  'chair-evening#2': {
    seconds: 12,
    bothSides: true,
    moments: {
      0: {},
      0.35: { head: [4, 30, 0], shoulderL: [-1, -2, 0] },
      0.75: { head: [4, 30, 0], shoulderL: [-1, -2, 0] },
    },
  },
  'chair-evening#3': {
    seconds: 7,
    rest: {
      handL: [-6, 66, 22],
      handR: [8, 68, 23],
      fingersL: [1, 0, 0.3],
      fingersR: [-1, -0.1, 0.25],
      thumbL: [0, 0.6, 1],
      thumbR: [0, 0.6, 1],
    },
    moments: {
      0: { chest: [5, 0, 0], head: [16, 0, 0] },
      0.42: { chest: [0, 0, 0], head: [12, 0, 0], ...both({ shoulder: [0.5, 1.5, 0] }) },
    },
  },
};
