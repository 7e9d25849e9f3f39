import {
  clamp,
  clampPose,
  mapPose,
  mirrorPose,
  NEUTRAL_POSE,
  POSE_LIMITS,
  type Pose,
} from './pose';

/** `at` is a fraction of one cycle. Missing fields are neutral, not those of the frame before. */
export type MotionKeyframe = { at: number; pose: Partial<Pose> };

export type Motion = {
  loopMs: number;
  /** Mirrors every second cycle. */
  alternates?: boolean;
  frames: readonly MotionKeyframe[];
};

type FullKeyframe = { at: number; pose: Pose };

const fullPose = (partial: Partial<Pose>): Pose => ({ ...NEUTRAL_POSE, ...partial });

const lerp = (a: number, b: number, t: number): number => a + (b - a) * t;

const easeInOut = (t: number): number => (t < 0.5 ? 2 * t * t : 1 - (2 - 2 * t) ** 2 / 2);

/** The number of cycles after which the motion repeats. */
export function cycleCount(motion: Motion): 1 | 2 {
  return motion.alternates ? 2 : 1;
}

export function wrapPhase(phase: number, cycles: number): number {
  return ((phase % cycles) + cycles) % cycles;
}

/** All keyframes of the loop, including the mirrored cycle of an alternating motion. */
function expand(motion: Motion): FullKeyframe[] {
  const frames = motion.frames.map(({ at, pose }) => ({ at, pose: fullPose(pose) }));
  if (!motion.alternates) return frames;
  const mirrored = frames.map(({ at, pose }) => ({ at: at + 1, pose: mirrorPose(pose) }));
  return [...frames, ...mirrored];
}

/** The pose `phase` cycles after the motion began. */
export function poseAt(motion: Motion, phase: number): Pose {
  const frames = expand(motion);
  const first = frames[0];
  const last = frames.at(-1);
  if (!first || !last) return { ...NEUTRAL_POSE };
  if (motion.frames.length === 1) return clampPose(first.pose);

  const cycles = cycleCount(motion);
  const p = wrapPhase(phase, cycles);
  const next = frames.findIndex((frame) => frame.at > p);
  // Before the first and after the last keyframe, the pose is interpolated across the loop's end.
  const from = frames[next - 1] ?? last;
  const to = frames[next] ?? first;
  const span = wrapPhase(to.at - from.at, cycles);
  const offset = wrapPhase(p - from.at, cycles);
  const t = span > 0 ? easeInOut(clamp(offset / span, 0, 1)) : 0;
  return clampPose(mapPose((field) => lerp(from.pose[field], to.pose[field], t)));
}

function distanceFromNeutral(pose: Pose): number {
  let distance = 0;
  for (const field of Object.keys(POSE_LIMITS) as (keyof Pose)[]) {
    const [low, high] = POSE_LIMITS[field];
    distance += Math.abs(pose[field] - NEUTRAL_POSE[field]) / (high - low);
  }
  return distance;
}

/** The pose that stands for the motion in a still picture: the keyframe farthest from neutral. */
export function staticPose(motion: Motion): Pose {
  let best: Pose = { ...NEUTRAL_POSE };
  let bestDistance = -1;
  for (const frame of motion.frames) {
    const pose = clampPose(fullPose(frame.pose));
    const distance = distanceFromNeutral(pose);
    if (distance > bestDistance) {
      best = pose;
      bestDistance = distance;
    }
  }
  return best;
}
