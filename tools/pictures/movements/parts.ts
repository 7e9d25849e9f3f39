import type { Posture } from '../body/posture';
import type { Vec } from '../body/vector';
import { flipped } from './movement';

type Parts = {
  hand?: Vec;
  elbow?: Vec;
  fingers?: Vec;
  thumb?: Vec;
  shoulder?: Vec;
  foot?: Vec;
  knee?: Vec;
  toes?: Vec;
};

/** The same pose for both sides; positions are those of the side on the viewer's right. */
export function both({ grip, ...parts }: Parts & { grip?: number }): Partial<Posture> {
  const pose: Partial<Posture> = grip === undefined ? {} : { gripL: grip, gripR: grip };
  for (const [part, value] of Object.entries(parts)) {
    pose[`${part as keyof Parts}L`] = flipped(value);
    pose[`${part as keyof Parts}R`] = value;
  }
  return pose;
}
