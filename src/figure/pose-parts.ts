import type { Pose } from './pose';

type ArmPose = {
  lift?: number;
  elbow?: number;
  depth?: number;
  swing?: number;
  elbowTurn?: number;
  hand?: number;
  handTurn?: number;
  grip?: number;
};

/** Both arms alike; what is left out stays neutral. */
export function arms(pose: ArmPose): Partial<Pose> {
  const { lift, elbow, depth, swing, elbowTurn, hand, handTurn, grip } = pose;
  return {
    onThighL: 0,
    onThighR: 0,
    ...(lift !== undefined && { armLiftL: lift, armLiftR: lift }),
    ...(elbow !== undefined && { elbowL: elbow, elbowR: elbow }),
    ...(depth !== undefined && { armDepthL: depth, armDepthR: depth }),
    ...(swing !== undefined && { armSwingL: swing, armSwingR: swing }),
    ...(elbowTurn !== undefined && { elbowTurnL: elbowTurn, elbowTurnR: elbowTurn }),
    ...(hand !== undefined && { handBendL: hand, handBendR: hand }),
    ...(handTurn !== undefined && { handTurnL: handTurn, handTurnR: handTurn }),
    ...(grip !== undefined && { gripL: grip, gripR: grip }),
  };
}
