import { type Archetype, motionFor } from '../archetypes';
import type { BandPlace } from '../body/band';
import type { Motion } from '../motion';
import { NEUTRAL_POSE, type Pose } from '../pose';
import { fromSide, keeping } from './rests';
import { breathe } from './trunk-motions';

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

const stock =
  (range: 'gentle' | 'medium' | 'full') =>
  (name: Archetype): Motion => {
    const motion = motionFor(name, { range });
    const frames = motion.frames.map(({ at, pose }) => ({ at, pose: withRestingHands(pose) }));
    return { ...motion, frames };
  };

export const gentle = stock('gentle');
export const medium = stock('medium');
export const full = stock('full');

export const tiltHead = full('neckTurn');
export const nod = fromSide(gentle('neckNod'));
export const leanBack = keeping({ torsoLean: -6 }, breathe());
export const lookAtThighs = keeping({ headNod: 18, torsoLean: 8 }, breathe());

export const withBand = (band: BandPlace, motion: Motion): Motion => ({ ...motion, band });
