import type { Motion } from '../motion';
import { arms, knees } from '../pose-parts';
import { alternating, loop } from './loop';

export const bandMotions: Record<string, Motion> = {
  'band-row-seated#0': loop(5200, {
    0: { headTilt: -3, headNod: 12, ...arms({ lift: 26, elbow: 82, depth: 0.8 }) },
    0.35: { headTilt: 0, headNod: 16, ...arms({ lift: 34, elbow: 28, depth: 0.5 }) },
    0.62: { headTilt: 5, headNod: 14, ...arms({ lift: 32, elbow: 38, depth: 0.56 }) },
    0.84: { headTilt: 1, headNod: 10, ...arms({ lift: 28, elbow: 68, depth: 0.74 }) },
  }),
  'band-row-seated#1': loop(3800, {
    0: { torsoShift: 0, ...arms({ lift: 22, elbow: 15, depth: 0.9 }) },
    0.2: { torsoShift: -1, ...arms({ lift: 18, elbow: 62, depth: 0.56 }) },
    0.38: { torsoShift: -2, ...arms({ lift: 12, elbow: 110, depth: 0.2 }) },
    0.5: { torsoShift: -1.8, ...arms({ lift: 12.5, elbow: 106, depth: 0.23 }) },
    0.78: { torsoShift: -0.5, ...arms({ lift: 19, elbow: 48, depth: 0.66 }) },
  }),
  'band-row-seated#2': loop(3600, {
    0: { headNod: 0, ...arms({ lift: 28, elbow: 30, depth: 0.7 }) },
    0.35: { headNod: -4, ...arms({ lift: 78, elbow: 12, depth: 0.28 }) },
    0.48: { headNod: -3.5, ...arms({ lift: 75, elbow: 13, depth: 0.3 }) },
  }),
  'band-row-seated#3': loop(4600, {
    0: { headNod: 0, ...arms({ lift: 8, elbow: 20, depth: 0 }) },
    0.3: { headNod: -2, ...arms({ lift: 20, elbow: 30, depth: 0.2 }) },
    0.55: { headNod: 1, ...arms({ lift: 5, elbow: 16, depth: 0.04 }) },
    0.8: { headNod: 2, ...arms({ lift: 15, elbow: 26, depth: 0.12 }) },
  }),
  'band-press#0': loop(5000, {
    0: { headTilt: -3, headNod: 14, ...arms({ lift: 28, elbow: 68, depth: 0.75 }) },
    0.35: { headTilt: 5, headNod: 17, ...arms({ lift: 32, elbow: 60, depth: 0.8 }) },
    0.7: { headTilt: 1, headNod: 12, ...arms({ lift: 24, elbow: 75, depth: 0.7 }) },
  }),
  'band-press#1': loop(4000, {
    0: { torsoShift: 0, ...arms({ lift: 34, elbow: 105, depth: 0.3 }) },
    0.34: { torsoShift: -1, ...arms({ lift: 38, elbow: 18, depth: 0.95 }) },
    0.46: { torsoShift: -1, ...arms({ lift: 38, elbow: 15, depth: 1 }) },
  }),
  'band-press#2': alternating(3800, {
    0: {
      torsoTilt: 0,
      armLiftL: 34,
      armLiftR: 34,
      elbowL: 105,
      elbowR: 105,
      armDepthL: 0.3,
      armDepthR: 0.3,
    },
    0.34: {
      torsoTilt: -2,
      armLiftL: 34,
      armLiftR: 38,
      elbowL: 105,
      elbowR: 18,
      armDepthL: 0.3,
      armDepthR: 0.95,
    },
    0.48: {
      torsoTilt: -2,
      armLiftL: 34,
      armLiftR: 38,
      elbowL: 105,
      elbowR: 15,
      armDepthL: 0.3,
      armDepthR: 1,
    },
  }),
  'band-legs#0': loop(5000, {
    0: { torsoShift: 1, headNod: 4, ...arms({ lift: 8, elbow: 18, depth: 0.1 }) },
    0.3: { torsoShift: 5, headNod: 15, ...arms({ lift: 2, elbow: 26, depth: 0.45 }) },
    0.55: { torsoShift: 4.4, headNod: 13, ...arms({ lift: 3, elbow: 24, depth: 0.4 }) },
    0.8: { torsoShift: 2, headNod: 7, ...arms({ lift: 6, elbow: 20, depth: 0.2 }) },
  }),
  'band-legs#1': loop(3500, {
    0: { torsoShift: 0, headNod: 4, ...knees(0) },
    0.3: { torsoShift: -1, headNod: 6, ...knees(0.3) },
    0.45: { torsoShift: -1, headNod: 6, ...knees(0.32) },
    0.85: { torsoShift: 0, headNod: 5, ...knees(0.1) },
  }),
  'band-legs#2': loop(4200, {
    0: { torsoShift: 0, headNod: 4, ...knees(0) },
    0.25: { torsoShift: -1, headNod: 6, ...knees(0.32) },
    0.72: { torsoShift: -1, headNod: 6, ...knees(0.3) },
    0.9: { torsoShift: -0.3, headNod: 5, ...knees(0.1) },
  }),
  'band-posture#0': loop(4500, {
    0: { headNod: 9, ...arms({ lift: 14, elbow: 26, depth: 0.8 }) },
    0.3: { headNod: 13, ...arms({ lift: 24, elbow: 18, depth: 0.65 }) },
    0.55: { headNod: 11, ...arms({ lift: 20, elbow: 21, depth: 0.7 }) },
    0.8: { headNod: 8, ...arms({ lift: 16, elbow: 24, depth: 0.77 }) },
  }),
  'band-posture#1': loop(3500, {
    0: { ...arms({ lift: 12, elbow: 30, depth: 0.85 }) },
    0.3: { ...arms({ lift: 66, elbow: 12, depth: 0.24 }) },
    0.45: { ...arms({ lift: 64, elbow: 13, depth: 0.26 }) },
    0.85: { ...arms({ lift: 24, elbow: 26, depth: 0.7 }) },
  }),
  'band-posture#2': loop(4400, {
    0: { headNod: 6, ...arms({ lift: 24, elbow: 22, depth: 0.7 }) },
    0.28: { headNod: 1, ...arms({ lift: 100, elbow: 15, depth: 0.52 }) },
    0.46: { headNod: -5, ...arms({ lift: 150, elbow: 8, depth: 0.32 }) },
    0.68: { headNod: -2, ...arms({ lift: 102, elbow: 12, depth: 0.44 }) },
    0.86: { headNod: 4, ...arms({ lift: 52, elbow: 18, depth: 0.6 }) },
  }),
  'band-posture#3': loop(6000, {
    0: { torsoShift: 0, headNod: 2, ...arms({ lift: 8, elbow: 20 }) },
    0.38: { torsoShift: -2.5, headNod: -2, ...arms({ lift: 18, elbow: 22 }) },
    0.62: { torsoShift: 0, headNod: 1, ...arms({ lift: 11, elbow: 20 }) },
    0.86: { torsoShift: 2, headNod: 5, ...arms({ lift: 4, elbow: 17 }) },
  }),
};
