import type { Motion } from '../motion';
import { arms, knees } from '../pose-parts';
import { alternating, loop } from './loop';

export const chairMotions: Record<string, Motion> = {
  'chair-wakeup#0': loop(6000, {
    0: { torsoShift: 0, headNod: 0, ...arms({ lift: 8, elbow: 20 }) },
    0.35: { torsoShift: -3, headNod: -2, ...arms({ lift: 13, elbow: 22 }) },
    0.8: { torsoShift: 1, headNod: 1, ...arms({ lift: 6, elbow: 18 }) },
  }),
  'chair-wakeup#1': loop(4800, {
    0: { torsoShift: 0, headNod: 0, ...arms({ lift: 8, elbow: 20, depth: 0.12 }) },
    0.15: { torsoShift: -1, headNod: 0, ...arms({ lift: 20, elbow: 26, depth: 0.06 }) },
    0.3: { torsoShift: -1.5, headNod: -1, ...arms({ lift: 24, elbow: 22, depth: 0 }) },
    0.5: { torsoShift: 0, headNod: 0, ...arms({ lift: 7, elbow: 16, depth: 0.04 }) },
    0.68: { torsoShift: 0, headNod: 1, ...arms({ lift: 20, elbow: 28, depth: 0.14 }) },
    0.85: { torsoShift: 1, headNod: 4, ...arms({ lift: 22, elbow: 34, depth: 0.42 }) },
  }),
  'chair-wakeup#2': alternating(5600, {
    0: { torsoShift: 0, headTilt: 0 },
    0.3: { torsoShift: -2, headTilt: 13 },
    0.62: { torsoShift: -1, headTilt: 12 },
    0.9: { torsoShift: 0, headTilt: 2 },
  }),
  'chair-wakeup#3': alternating(4500, {
    0: { kneeLiftR: 0 },
    0.18: { kneeLiftR: 0.38 },
    0.4: { kneeLiftR: 0.2 },
    0.58: { kneeLiftR: 0.38 },
    0.78: { kneeLiftR: 0.16 },
  }),
  'chair-wakeup#4': loop(6500, {
    0: { torsoShift: 0, headNod: 0, ...arms({ lift: 8, elbow: 20 }) },
    0.38: { torsoShift: -3, headNod: -1, ...arms({ lift: 10, elbow: 22 }) },
    0.82: { torsoShift: 3, headNod: 2, ...arms({ lift: 7, elbow: 19 }) },
  }),
  'chair-legs#0': alternating(4400, {
    0: { kneeLiftR: 0 },
    0.22: { kneeLiftR: 0.72 },
    0.64: { kneeLiftR: 0.72 },
  }),
  'chair-legs#1': loop(2600, {
    0: { ...knees(0) },
    0.35: { ...knees(0.24) },
    0.55: { ...knees(0.22) },
  }),
  'chair-legs#2': alternating(2400, {
    0: { torsoTilt: 0, kneeLiftR: 0 },
    0.35: { torsoTilt: -4, kneeLiftR: 0.6 },
    0.8: { torsoTilt: -1, kneeLiftR: 0.12 },
  }),
  'chair-legs#3': loop(5200, {
    0: { torsoShift: 0, headNod: 0, ...arms({ lift: 10, elbow: 36, depth: 0.32 }) },
    0.2: { torsoShift: 4, headNod: 6, ...arms({ lift: 12, elbow: 20, depth: 0.45 }) },
    0.36: { torsoShift: 6, headNod: 9, ...arms({ lift: 14, elbow: 8, depth: 0.55 }) },
    0.5: { torsoShift: 1, headNod: 3, ...arms({ lift: 13, elbow: 12, depth: 0.5 }) },
    0.78: { torsoShift: -4, headNod: -2, ...arms({ lift: 11, elbow: 28, depth: 0.38 }) },
  }),
  'chair-legs#4': loop(6000, {
    0: { torsoShift: 0, headNod: 0, ...arms({ lift: 8, elbow: 20 }), ...knees(0) },
    0.3: { torsoShift: -3, headNod: -1, ...arms({ lift: 12, elbow: 22 }), ...knees(0.4) },
    0.65: { torsoShift: 2, headNod: 2, ...arms({ lift: 7, elbow: 18 }), ...knees(0.12) },
  }),
  'chair-core#0': loop(6000, {
    0: { torsoShift: 0, headNod: 0, ...arms({ lift: 32, elbow: 112, depth: 0.3 }) },
    0.42: { torsoShift: -2, headNod: -2, ...arms({ lift: 39, elbow: 106, depth: 0.28 }) },
    0.75: { torsoShift: 1.5, headNod: 2, ...arms({ lift: 28, elbow: 118, depth: 0.32 }) },
  }),
  'chair-core#1': loop(3500, {
    0: { torsoShift: 0, headNod: 0 },
    0.25: { torsoShift: 4, headNod: 4 },
    0.5: { torsoShift: 1, headNod: 1 },
    0.75: { torsoShift: -3, headNod: -3 },
  }),
  'chair-core#2': alternating(4000, {
    0: {
      torsoTilt: 0,
      headTilt: 0,
      armLiftL: 22,
      armLiftR: 22,
      elbowL: 135,
      elbowR: 135,
      armDepthL: 0.55,
      armDepthR: 0.55,
    },
    0.4: {
      torsoTilt: 8,
      headTilt: 4,
      armLiftL: 24,
      armLiftR: 20,
      elbowL: 130,
      elbowR: 140,
      armDepthL: 0.8,
      armDepthR: 0.3,
    },
    0.75: {
      torsoTilt: 2.5,
      headTilt: 1,
      armLiftL: 23,
      armLiftR: 21,
      elbowL: 133,
      elbowR: 137,
      armDepthL: 0.62,
      armDepthR: 0.48,
    },
  }),
  'chair-core#3': alternating(4200, {
    0: { torsoShift: 0, headNod: 0, armLiftR: 8, elbowR: 20, armDepthR: 0.12 },
    0.22: { torsoShift: -0.5, headNod: -1, armLiftR: 48, elbowR: 14, armDepthR: 0.72 },
    0.45: { torsoShift: -1.5, headNod: -4, armLiftR: 98, elbowR: 8, armDepthR: 0.5 },
    0.7: { torsoShift: -1, headNod: -2.5, armLiftR: 62, elbowR: 12, armDepthR: 0.6 },
    0.88: { torsoShift: -0.3, headNod: -0.8, armLiftR: 24, elbowR: 17, armDepthR: 0.34 },
  }),
  'chair-evening#0': loop(7000, {
    0: { torsoShift: 2.5, headNod: 3, ...arms({ lift: 5 }) },
    0.4: { torsoShift: -2, headNod: -1, ...arms({ lift: 15 }) },
  }),
  'chair-evening#1': loop(6000, {
    0: { torsoShift: 0, headNod: 2, ...arms({ lift: 7 }) },
    0.3: { torsoShift: -1, headNod: 1, ...arms({ lift: 10 }) },
    0.75: { torsoShift: 2, headNod: 6, ...arms({ lift: 3 }) },
  }),
  'chair-evening#2': alternating(5000, {
    0: { torsoTilt: 0, torsoShift: 0, headTilt: 0, armLiftL: 8 },
    0.3: { torsoTilt: 2, torsoShift: -2, headTilt: 13, armLiftL: 3 },
    0.65: { torsoTilt: 1.5, torsoShift: -1.5, headTilt: 11, armLiftL: 4 },
  }),
  'chair-evening#3': loop(7000, {
    0: { torsoShift: 2.5, headNod: 6, ...arms({ lift: 4 }) },
    0.32: { torsoShift: -1, headNod: 2, ...arms({ lift: 10 }) },
  }),
};
