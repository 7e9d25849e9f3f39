import { type Pose, seated } from '../body/pose';
import { add, along, times, turned, upright, type Vec } from '../drawing/vector';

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
}): Partial<Pose> {
  const pose: Partial<Pose> = {};
  const flip = ([x, y, z]: Vec): Vec => [0 - x, y, z];
  const put = (
    value: Vec | undefined,
    left: Exclude<keyof Pose, 'gripL' | 'gripR'>,
    right: Exclude<keyof Pose, 'gripL' | 'gripR'>,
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

/** A point that goes along with the chest, measured from the base of the neck. */
export function byChest(pose: Partial<Pose>, local: Vec): Vec {
  const { pelvis, hips, chest } = { ...seated, ...pose };
  const waist = add(pelvis, times(turned(upright, hips).up, 17));
  return add(waist, along(turned(upright, chest), add(local, [0, 33, 0])));
}
