import type { Motion, MotionKeyframe } from './motion';
import { NEUTRAL_POSE, type Pose } from './pose';
import { arms } from './pose-parts';

type MotionRange = 'gentle' | 'medium' | 'full';

const rangeScale: Record<MotionRange, number> = { gentle: 0.55, medium: 0.8, full: 1 };

type Recipe = {
  loopMs: number;
  alternates?: true;
  /** The keyframes for the range's scale `s`. */
  frames: (s: number) => MotionKeyframe[];
};

const at = (moment: number, pose: Partial<Pose>): MotionKeyframe => ({
  at: moment,
  pose: { ...NEUTRAL_POSE, ...pose },
});

const recipes = {
  armsOpen: {
    loopMs: 5000,
    frames: (s) => [
      at(0, arms({ lift: 8 })),
      at(0.35, arms({ lift: 8 + 80 * s, elbow: 14 })),
      at(0.65, arms({ lift: 8 + 110 * s, elbow: 10 })),
    ],
  },
  armsAlternate: {
    loopMs: 4000,
    alternates: true,
    frames: (s) => [
      at(0, arms({ lift: 8 })),
      at(0.4, { armLiftL: 8 + 100 * s, elbowL: 12, armLiftR: 8 }),
      at(0.7, { armLiftL: 8 + 40 * s, armLiftR: 8 }),
    ],
  },
  elbowCurl: {
    loopMs: 3600,
    frames: (s) => [
      at(0, arms({ elbow: 12 })),
      at(0.45, arms({ elbow: 12 + 120 * s, lift: 12 })),
      at(0.75, arms({ elbow: 12 + 50 * s })),
    ],
  },
  pressForward: {
    loopMs: 4000,
    frames: (s) => [
      at(0, arms({ elbow: 110, lift: 30, depth: 0.2 })),
      at(0.45, arms({ elbow: 110 - 95 * s, lift: 30, depth: 0.2 + 0.7 * s })),
      at(0.8, arms({ elbow: 110 - 30 * s, lift: 30, depth: 0.3 })),
    ],
  },
  rowBack: {
    loopMs: 4000,
    frames: (s) => [
      at(0, arms({ elbow: 20, lift: 22, depth: 0.85 })),
      at(0.45, arms({ elbow: 20 + 115 * s, lift: 16, depth: 0.85 - 0.75 * s })),
      at(0.78, arms({ elbow: 20 + 45 * s, lift: 20, depth: 0.6 })),
    ],
  },
  kneeLift: {
    loopMs: 3200,
    alternates: true,
    frames: (s) => [
      at(0, { kneeLiftL: 0 }),
      at(0.4, { kneeLiftL: 0.9 * s, torsoTilt: -3 * s }),
      at(0.72, { kneeLiftL: 0.25 * s }),
    ],
  },
  legExtend: {
    loopMs: 3600,
    alternates: true,
    frames: (s) => [
      at(0, { kneeLiftL: 0 }),
      at(0.45, { kneeLiftL: 0.65 * s, torsoShift: 1.5 * s }),
      at(0.75, { kneeLiftL: 0.2 * s }),
    ],
  },
  torsoTwist: {
    loopMs: 5000,
    alternates: true,
    frames: (s) => [
      at(0, { torsoTilt: 0, headTilt: 0 }),
      at(0.42, { torsoTilt: 18 * s, headTilt: 12 * s, ...arms({ lift: 14, elbow: 80 }) }),
      at(0.74, { torsoTilt: 6 * s, headTilt: 4 * s }),
    ],
  },
  sideBend: {
    loopMs: 5200,
    alternates: true,
    frames: (s) => [
      at(0, { torsoTilt: 0 }),
      at(0.42, { torsoTilt: 19 * s, armLiftL: 8 + 150 * s, elbowL: 16, headTilt: 8 * s }),
      at(0.74, { torsoTilt: 7 * s, armLiftL: 8 + 60 * s }),
    ],
  },
  neckTurn: {
    loopMs: 5000,
    alternates: true,
    frames: (s) => [
      at(0, { headTilt: 0 }),
      at(0.4, { headTilt: 16 * s }),
      at(0.72, { headTilt: 5 * s }),
    ],
  },
  neckNod: {
    loopMs: 4600,
    frames: (s) => [
      at(0, { headNod: 0 }),
      at(0.4, { headNod: 20 * s }),
      at(0.72, { headNod: -10 * s }),
    ],
  },
  shoulderRoll: {
    loopMs: 4800,
    frames: (s) => [
      at(0, arms({ lift: 8, elbow: 20 })),
      at(0.3, arms({ lift: 8 + 28 * s, elbow: 20 + 40 * s })),
      at(0.6, arms({ lift: 8 + 14 * s, elbow: 20 + 70 * s })),
      at(0.82, arms({ lift: 8, elbow: 20 + 20 * s })),
    ],
  },
  breathOpen: {
    loopMs: 7000,
    frames: (s) => [
      at(0, { ...arms({ lift: 8 }), headNod: 4 }),
      at(0.45, { ...arms({ lift: 8 + 65 * s, depth: 0.15 }), headNod: -8 * s, torsoShift: -2 * s }),
      at(0.8, { ...arms({ lift: 8 + 20 * s }), headNod: 0 }),
    ],
  },
  coreLean: {
    loopMs: 5000,
    frames: (s) => [
      at(0, { torsoShift: 0 }),
      at(0.42, { torsoShift: -5 * s, ...arms({ elbow: 60, lift: 16 }) }),
      at(0.75, { torsoShift: 2 * s, ...arms({ elbow: 30 }) }),
    ],
  },
} satisfies Record<string, Recipe>;

export type Archetype = keyof typeof recipes;

/** Not used by a screen yet. */
export const ALL_ARCHETYPES = Object.keys(recipes) as Archetype[];

type MotionOptions = { range?: MotionRange; loopMs?: number };

/** Builds a stock motion. `figure/motions` has the motion of each workout step. */
export function motionFor(name: Archetype, options: MotionOptions = {}): Motion {
  const recipe: Recipe = recipes[name];
  return {
    loopMs: options.loopMs ?? recipe.loopMs,
    ...(recipe.alternates && { alternates: true }),
    frames: recipe.frames(rangeScale[options.range ?? 'medium']),
  };
}
