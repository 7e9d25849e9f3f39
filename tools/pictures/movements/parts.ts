import type { Posture } from '@/figure/body/posture';
import type { Vec } from '@/figure/body/vector';

/** Both sides alike, written for the side on the viewer's right. */
export function both(parts: {
  hand?: Vec;
  elbow?: Vec;
  fingers?: Vec;
  thumb?: Vec;
  shoulder?: Vec;
  grip?: number;
  foot?: Vec;
  knee?: Vec;
  toes?: Vec;
}): Partial<Posture> {
  const pose: Partial<Posture> = {};
  const flip = ([x, y, z]: Vec): Vec => [0 - x, y, z];
  const put = (
    value: Vec | undefined,
    left: Exclude<keyof Posture, 'gripL' | 'gripR'>,
    right: Exclude<keyof Posture, 'gripL' | 'gripR'>,
  ) => {
    if (!value) return;
    pose[left] = flip(value);
    pose[right] = value;
  };
  put(parts.hand, 'handL', 'handR');
  put(parts.elbow, 'elbowL', 'elbowR');
  put(parts.fingers, 'fingersL', 'fingersR');
  put(parts.thumb, 'thumbL', 'thumbR');
  put(parts.shoulder, 'shoulderL', 'shoulderR');
  put(parts.foot, 'footL', 'footR');
  put(parts.knee, 'kneeL', 'kneeR');
  put(parts.toes, 'toesL', 'toesR');
  if (parts.grip !== undefined) {
    pose.gripL = parts.grip;
    pose.gripR = parts.grip;
  }
  return pose;
}
