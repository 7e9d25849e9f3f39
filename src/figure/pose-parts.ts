import type { Pose } from './pose';

/** What `arms` calls the fields that a pose has for each arm. */
const FIELDS = {
  lift: 'armLift',
  elbow: 'elbow',
  depth: 'armDepth',
  swing: 'armSwing',
  elbowTurn: 'elbowTurn',
  hand: 'handBend',
  handTurn: 'handTurn',
  grip: 'grip',
} as const;

type Part = keyof typeof FIELDS;

/** Both arms alike; what is left out stays neutral. */
export function arms(parts: { [Name in Part]?: number }): Partial<Pose> {
  const pose: Partial<Pose> = { onThighL: 0, onThighR: 0 };
  for (const [part, value] of Object.entries(parts)) {
    pose[`${FIELDS[part as Part]}L`] = value;
    pose[`${FIELDS[part as Part]}R`] = value;
  }
  return pose;
}
