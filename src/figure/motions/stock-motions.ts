import type { BandPlace } from '../body/band';
import type { Motion, MotionKeyframe } from '../motion';
import { NEUTRAL_POSE, type Pose } from '../pose';
import { arms } from '../pose-parts';
import { fromSide, keeping } from './rests';
import { breathe } from './trunk-motions';

type Recipe = {
  loopMs: number;
  alternates?: true;
  /** The keyframes at scale `s`; what is written without it is the same at every range. */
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
  legExtend: {
    loopMs: 3600,
    alternates: true,
    frames: (s) => [
      at(0, { kneeLiftL: 0 }),
      at(0.45, { kneeLiftL: 0.65 * s, torsoShift: 1.5 * s }),
      at(0.75, { kneeLiftL: 0.2 * s }),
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
} satisfies Record<string, Recipe>;

/** An arm that a pose leaves alone lies on its thigh. */
function withRestingHands(pose: Partial<Pose>): Partial<Pose> {
  const rests = (side: 'L' | 'R') =>
    (['armLift', 'elbow', 'armDepth'] as const).every(
      (part) =>
        (pose[`${part}${side}`] ?? NEUTRAL_POSE[`${part}${side}`]) ===
        NEUTRAL_POSE[`${part}${side}`],
    );
  return { ...pose, onThighL: rests('L') ? 1 : 0, onThighR: rests('R') ? 1 : 0 };
}

/** Motions that serve many steps, each at the range that suits the step. */
const stock =
  (scale: number) =>
  (name: keyof typeof recipes): Motion => {
    const { frames, ...timing }: Recipe = recipes[name];
    return {
      ...timing,
      frames: frames(scale).map(({ at, pose }) => ({ at, pose: withRestingHands(pose) })),
    };
  };

export const gentle = stock(0.55);
export const medium = stock(0.8);
export const full = stock(1);

export const tiltHead = full('neckTurn');
export const nod = fromSide(gentle('neckNod'));
export const leanBack = keeping({ torsoLean: -14, headNod: 4 }, breathe());
export const lookAtThighs = keeping({ headNod: 18, torsoLean: 8 }, breathe());

export const withBand = (band: BandPlace, motion: Motion): Motion => ({ ...motion, band });
