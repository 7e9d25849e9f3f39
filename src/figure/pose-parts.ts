import type { Pose } from './pose';

type ArmPose = { lift?: number; elbow?: number; depth?: number };

/** The same pose for both arms; missing fields stay neutral. */
export function arms({ lift, elbow, depth }: ArmPose): Partial<Pose> {
  return {
    ...(lift !== undefined && { armLiftL: lift, armLiftR: lift }),
    ...(elbow !== undefined && { elbowL: elbow, elbowR: elbow }),
    ...(depth !== undefined && { armDepthL: depth, armDepthR: depth }),
  };
}

export function knees(lift: number): Partial<Pose> {
  return { kneeLiftL: lift, kneeLiftR: lift };
}
