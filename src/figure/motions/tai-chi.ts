import type { Motion } from '../motion';
import { arms } from '../pose-parts';
import { alternating, loop } from './loop';

export const taiChiMotions: Record<string, Motion> = {
  'taichi-open-close#0': loop(6000, {
    0: { torsoShift: 0, headNod: 4, ...arms({ lift: 12, elbow: 52, depth: 0.76 }) },
    0.45: { torsoShift: -2, headNod: 2, ...arms({ lift: 15, elbow: 50, depth: 0.74 }) },
    0.78: { torsoShift: 1.5, headNod: 5, ...arms({ lift: 10, elbow: 55, depth: 0.78 }) },
  }),
  'taichi-open-close#1': loop(5500, {
    0: { torsoShift: 1.5, headNod: 5, ...arms({ lift: 10, elbow: 55, depth: 0.78 }) },
    0.22: { torsoShift: -0.5, headNod: 3, ...arms({ lift: 34, elbow: 45, depth: 0.6 }) },
    0.48: { torsoShift: -2.5, headNod: 0, ...arms({ lift: 58, elbow: 34, depth: 0.42 }) },
    0.62: { torsoShift: -2.2, headNod: 0.5, ...arms({ lift: 56, elbow: 35, depth: 0.44 }) },
  }),
  'taichi-open-close#2': loop(6000, {
    0: { torsoShift: 2.5, headNod: 6, ...arms({ lift: 10, elbow: 55, depth: 0.78 }) },
    0.2: { torsoShift: 0.5, headNod: 4, ...arms({ lift: 28, elbow: 48, depth: 0.64 }) },
    0.45: { torsoShift: -2.5, headNod: 0, ...arms({ lift: 58, elbow: 34, depth: 0.42 }) },
    0.62: { torsoShift: -2, headNod: 1, ...arms({ lift: 54, elbow: 36, depth: 0.45 }) },
  }),
  'taichi-open-close#3': loop(6000, {
    0: { torsoTilt: 0, torsoShift: -1, headTilt: 0 },
    0.25: { torsoTilt: 11, torsoShift: 1.5, headTilt: -4 },
    0.5: { torsoTilt: 0, torsoShift: -1, headTilt: 0 },
    0.75: { torsoTilt: -11, torsoShift: 1.5, headTilt: 4 },
  }),
  'taichi-cloud-hands#0': loop(6500, {
    0: { torsoShift: 0, headNod: 2, ...arms({ lift: 10 }) },
    0.45: { torsoShift: -2.5, headNod: 0, ...arms({ lift: 15 }) },
    0.78: { torsoShift: 1.5, headNod: 4, ...arms({ lift: 8 }) },
  }),
  'taichi-cloud-hands#1': alternating(5500, {
    0: { torsoTilt: 0, headTilt: 0, armLiftR: 10, elbowR: 40, armDepthR: 0.5 },
    0.25: { torsoTilt: 2, headTilt: 1, armLiftR: 44, elbowR: 95, armDepthR: 0.85 },
    0.5: { torsoTilt: 5, headTilt: 3, armLiftR: 80, elbowR: 60, armDepthR: 0.4 },
    0.72: { torsoTilt: 6, headTilt: 4, armLiftR: 62, elbowR: 34, armDepthR: 0.16 },
    0.88: { torsoTilt: 2.5, headTilt: 1.5, armLiftR: 28, elbowR: 37, armDepthR: 0.34 },
  }),
  'taichi-cloud-hands#2': alternating(5000, {
    0: {
      torsoTilt: -4,
      headTilt: -3,
      armLiftL: 72,
      armLiftR: 12,
      elbowL: 40,
      elbowR: 43,
      armDepthL: 0.22,
      armDepthR: 0.26,
    },
    0.28: {
      torsoTilt: -1.5,
      headTilt: -1,
      armLiftL: 54,
      armLiftR: 32,
      elbowL: 60,
      elbowR: 70,
      armDepthL: 0.5,
      armDepthR: 0.6,
    },
    0.5: {
      torsoTilt: 1,
      headTilt: 0.5,
      armLiftL: 38,
      armLiftR: 50,
      elbowL: 75,
      elbowR: 92,
      armDepthL: 0.76,
      armDepthR: 0.8,
    },
    0.78: {
      torsoTilt: 4,
      headTilt: 3,
      armLiftL: 14,
      armLiftR: 70,
      elbowL: 50,
      elbowR: 58,
      armDepthL: 0.42,
      armDepthR: 0.42,
    },
  }),
  'taichi-cloud-hands#3': loop(6500, {
    0: { torsoShift: 0, headNod: 4, ...arms({ lift: 6, elbow: 46, depth: 0.81 }) },
    0.42: { torsoShift: -2, headNod: 2, ...arms({ lift: 9, elbow: 44, depth: 0.8 }) },
    0.75: { torsoShift: 2, headNod: 6, ...arms({ lift: 4, elbow: 48, depth: 0.82 }) },
  }),
  'taichi-balance-seated#0': loop(5000, {
    0: { torsoShift: 0, headNod: 4 },
    0.3: { torsoShift: -1.8, headNod: 4 },
    0.62: { torsoShift: -0.9, headNod: 4 },
  }),
  'taichi-balance-seated#1': loop(4000, {
    0: { torsoShift: 0, headNod: 0 },
    0.3: { torsoShift: 4.5, headNod: 3 },
    0.65: { torsoShift: -3, headNod: -2 },
  }),
  'taichi-balance-seated#2': loop(4500, {
    0: { torsoShift: 0, headNod: 0, ...arms({ lift: 6, elbow: 18, depth: 0.22 }) },
    0.3: { torsoShift: 4.5, headNod: 2, ...arms({ lift: 32, elbow: 46, depth: 0.6 }) },
    0.65: { torsoShift: -3, headNod: -2, ...arms({ lift: 14, elbow: 28, depth: 0.34 }) },
  }),
  'taichi-breath-flow#0': loop(5000, {
    0: { torsoShift: 1, headNod: 2, ...arms({ lift: 8, elbow: 22, depth: 0.35 }) },
    0.5: { torsoShift: -2, headNod: -2, ...arms({ lift: 20, elbow: 58, depth: 0.85 }) },
    0.62: { torsoShift: -1.7, headNod: -1.6, ...arms({ lift: 19, elbow: 56, depth: 0.83 }) },
  }),
  'taichi-breath-flow#1': loop(6000, {
    0: { torsoShift: -2, headNod: -2, ...arms({ lift: 20, elbow: 58, depth: 0.85 }) },
    0.55: { torsoShift: 1.5, headNod: 3, ...arms({ lift: 8, elbow: 22, depth: 0.35 }) },
    0.7: { torsoShift: 1.2, headNod: 2.6, ...arms({ lift: 9, elbow: 24, depth: 0.38 }) },
  }),
  'taichi-breath-flow#2': loop(6500, {
    0: { torsoShift: 1, headNod: 2, ...arms({ lift: 8, elbow: 22, depth: 0.35 }) },
    0.38: { torsoShift: -2, headNod: -2, ...arms({ lift: 20, elbow: 58, depth: 0.85 }) },
    0.48: { torsoShift: -1.8, headNod: -1.7, ...arms({ lift: 19.5, elbow: 57, depth: 0.84 }) },
    0.85: { torsoShift: 0.8, headNod: 1.6, ...arms({ lift: 9, elbow: 25, depth: 0.39 }) },
  }),
};
