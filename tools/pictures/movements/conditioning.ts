import { type Posture, standing } from '../body/posture';
import { both } from './parts';

/** One posture for each step of the conditioning workout, with the person's rotation in degrees. */
export const conditioningPostures: Record<string, { pose: Posture; turn: number }> = {
  'conditioning-burpees#0': {
    turn: -48,
    pose: {
      ...standing,
      chest: [4, 0, 0],
      ...both({ elbow: [0.2, -0.4, -1], thumb: [-0.3, 1, 0.2], grip: 1 }),
      handL: [-19, 118, 32],
      fingersL: [0.1, 0.8, 0.6],
      handR: [25, 104, -10],
      fingersR: [-0.1, 0.1, 1],
      footR: [10, 52, 24],
      toesR: [0.05, -0.35, 1],
    },
  },
  'conditioning-burpees#1': {
    turn: -58,
    pose: {
      ...standing,
      pelvis: [0, 56, -24],
      hips: [34, 0, 0],
      chest: [38, 0, 0],
      head: [10, 0, 0],
      ...both({
        hand: [13, 92, 52],
        elbow: [0.8, -0.6, 0],
        fingers: [-0.2, 0.15, 1],
        thumb: [-0.6, 0.8, 0],
        foot: [17, 9, 0],
        toes: [0.3, 0, 1],
        knee: [0.35, 0.2, 1],
      }),
    },
  },
  'conditioning-burpees#2': {
    turn: -78,
    pose: {
      ...standing,
      pelvis: [0, 45, -3],
      hips: [72, 0, 0],
      chest: [72, 0, 0],
      head: [50, 0, 0],
      ...both({
        hand: [18, 6, 42],
        elbow: [0.5, 0, -1],
        fingers: [0, -0.15, 1],
        thumb: [-1, 0, 0.2],
        foot: [10, 17, -90],
        knee: [0, -1, 0.3],
        toes: [0, -0.85, 0.5],
      }),
    },
  },
  'conditioning-burpees#3': {
    turn: -78,
    pose: {
      ...standing,
      pelvis: [0, 50, -6],
      hips: [74, 0, 0],
      chest: [78, 0, 0],
      head: [56, 0, 0],
      ...both({
        hand: [18, 6, 48],
        elbow: [0.5, 0, -1],
        fingers: [0, -0.15, 1],
        thumb: [-1, 0, 0.2],
      }),
      footL: [-8, 22, 4],
      kneeL: [-0.1, 0, 1],
      toesL: [0, -0.6, 0.8],
      footR: [10, 17, -87],
      kneeR: [0, -1, 0.3],
      toesR: [0, -0.85, 0.5],
    },
  },
  'conditioning-burpees#4': {
    turn: -24,
    pose: {
      ...standing,
      pelvis: [0, 107, 0],
      chest: [-4, 0, 0],
      head: [-8, 0, 0],
      ...both({
        hand: [32, 194, 8],
        elbow: [1, 0, 0.2],
        fingers: [0.15, 1, 0.1],
        thumb: [-1, 0.2, 0.2],
        toes: [0.2, -0.8, 0.7],
      }),
      footL: [-13, 24, -8],
      footR: [13, 30, -18],
    },
  },
};
