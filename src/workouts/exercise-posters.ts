// Written by `npm run pictures`.

import type { ImageSourcePropType } from 'react-native';
import bandLegsStep0 from '../../assets/exercises/band-legs-step-0.png';
import bandLegsStep1 from '../../assets/exercises/band-legs-step-1.png';
import bandLegsStep2 from '../../assets/exercises/band-legs-step-2.png';
import bandPostureStep0 from '../../assets/exercises/band-posture-step-0.png';
import bandPostureStep1 from '../../assets/exercises/band-posture-step-1.png';
import bandPostureStep2 from '../../assets/exercises/band-posture-step-2.png';
import bandPostureStep3 from '../../assets/exercises/band-posture-step-3.png';
import bandPressStep0 from '../../assets/exercises/band-press-step-0.png';
import bandPressStep1 from '../../assets/exercises/band-press-step-1.png';
import bandPressStep2 from '../../assets/exercises/band-press-step-2.png';
import bandRowSeatedStep0 from '../../assets/exercises/band-row-seated-step-0.png';
import bandRowSeatedStep1 from '../../assets/exercises/band-row-seated-step-1.png';
import bandRowSeatedStep2 from '../../assets/exercises/band-row-seated-step-2.png';
import bandRowSeatedStep3 from '../../assets/exercises/band-row-seated-step-3.png';
import chairCoreStep0 from '../../assets/exercises/chair-core-step-0.png';
import chairCoreStep1 from '../../assets/exercises/chair-core-step-1.png';
import chairCoreStep2 from '../../assets/exercises/chair-core-step-2.png';
import chairCoreStep3 from '../../assets/exercises/chair-core-step-3.png';
import chairEveningStep0 from '../../assets/exercises/chair-evening-step-0.png';
import chairEveningStep1 from '../../assets/exercises/chair-evening-step-1.png';
import chairEveningStep2 from '../../assets/exercises/chair-evening-step-2.png';
import chairEveningStep3 from '../../assets/exercises/chair-evening-step-3.png';
import chairLegsStep0 from '../../assets/exercises/chair-legs-step-0.png';
import chairLegsStep1 from '../../assets/exercises/chair-legs-step-1.png';
import chairLegsStep2 from '../../assets/exercises/chair-legs-step-2.png';
import chairLegsStep3 from '../../assets/exercises/chair-legs-step-3.png';
import chairLegsStep4 from '../../assets/exercises/chair-legs-step-4.png';
import chairWakeupStep0 from '../../assets/exercises/chair-wakeup-step-0.png';
import chairWakeupStep1 from '../../assets/exercises/chair-wakeup-step-1.png';
import chairWakeupStep2 from '../../assets/exercises/chair-wakeup-step-2.png';
import chairWakeupStep3 from '../../assets/exercises/chair-wakeup-step-3.png';
import chairWakeupStep4 from '../../assets/exercises/chair-wakeup-step-4.png';
import bandLegsFemaleStep0 from '../../assets/exercises/realistic/band-legs-female-step-0.webp';
import bandLegsFemaleStep1 from '../../assets/exercises/realistic/band-legs-female-step-1.webp';
import bandLegsFemaleStep2 from '../../assets/exercises/realistic/band-legs-female-step-2.webp';
import bandPostureFemaleStep0 from '../../assets/exercises/realistic/band-posture-female-step-0.webp';
import bandPostureFemaleStep1 from '../../assets/exercises/realistic/band-posture-female-step-1.webp';
import bandPostureFemaleStep2 from '../../assets/exercises/realistic/band-posture-female-step-2.webp';
import bandPostureFemaleStep3 from '../../assets/exercises/realistic/band-posture-female-step-3.webp';
import bandPressFemaleStep0 from '../../assets/exercises/realistic/band-press-female-step-0.webp';
import bandPressFemaleStep1 from '../../assets/exercises/realistic/band-press-female-step-1.webp';
import bandPressFemaleStep2 from '../../assets/exercises/realistic/band-press-female-step-2.webp';
import bandRowSeatedFemaleStep0 from '../../assets/exercises/realistic/band-row-seated-female-step-0.webp';
import bandRowSeatedFemaleStep1 from '../../assets/exercises/realistic/band-row-seated-female-step-1.webp';
import bandRowSeatedFemaleStep2 from '../../assets/exercises/realistic/band-row-seated-female-step-2.webp';
import bandRowSeatedFemaleStep3 from '../../assets/exercises/realistic/band-row-seated-female-step-3.webp';
import chairCoreFemaleStep0 from '../../assets/exercises/realistic/chair-core-female-step-0.webp';
import chairCoreFemaleStep1 from '../../assets/exercises/realistic/chair-core-female-step-1.webp';
import chairCoreFemaleStep2 from '../../assets/exercises/realistic/chair-core-female-step-2.webp';
import chairCoreFemaleStep3 from '../../assets/exercises/realistic/chair-core-female-step-3.webp';
import chairEveningFemaleStep0 from '../../assets/exercises/realistic/chair-evening-female-step-0.webp';
import chairEveningFemaleStep1 from '../../assets/exercises/realistic/chair-evening-female-step-1.webp';
import chairEveningFemaleStep2 from '../../assets/exercises/realistic/chair-evening-female-step-2.webp';
import chairEveningFemaleStep3 from '../../assets/exercises/realistic/chair-evening-female-step-3.webp';
import chairLegsFemaleStep0 from '../../assets/exercises/realistic/chair-legs-female-step-0.webp';
import chairLegsFemaleStep1 from '../../assets/exercises/realistic/chair-legs-female-step-1.webp';
import chairLegsFemaleStep2 from '../../assets/exercises/realistic/chair-legs-female-step-2.webp';
import chairLegsFemaleStep3 from '../../assets/exercises/realistic/chair-legs-female-step-3.webp';
import chairLegsFemaleStep4 from '../../assets/exercises/realistic/chair-legs-female-step-4.webp';
import chairWakeupFemaleStep0 from '../../assets/exercises/realistic/chair-wakeup-female-step-0.webp';
import chairWakeupFemaleStep1 from '../../assets/exercises/realistic/chair-wakeup-female-step-1.webp';
import chairWakeupFemaleStep2 from '../../assets/exercises/realistic/chair-wakeup-female-step-2.webp';
import chairWakeupFemaleStep3 from '../../assets/exercises/realistic/chair-wakeup-female-step-3.webp';
import chairWakeupFemaleStep4 from '../../assets/exercises/realistic/chair-wakeup-female-step-4.webp';
import taichiBalanceSeatedFemaleStep0 from '../../assets/exercises/realistic/taichi-balance-seated-female-step-0.webp';
import taichiBalanceSeatedFemaleStep1 from '../../assets/exercises/realistic/taichi-balance-seated-female-step-1.webp';
import taichiBalanceSeatedFemaleStep2 from '../../assets/exercises/realistic/taichi-balance-seated-female-step-2.webp';
import taichiBreathFlowFemaleStep0 from '../../assets/exercises/realistic/taichi-breath-flow-female-step-0.webp';
import taichiBreathFlowFemaleStep1 from '../../assets/exercises/realistic/taichi-breath-flow-female-step-1.webp';
import taichiBreathFlowFemaleStep2 from '../../assets/exercises/realistic/taichi-breath-flow-female-step-2.webp';
import taichiCloudHandsFemaleStep0 from '../../assets/exercises/realistic/taichi-cloud-hands-female-step-0.webp';
import taichiCloudHandsFemaleStep1 from '../../assets/exercises/realistic/taichi-cloud-hands-female-step-1.webp';
import taichiCloudHandsFemaleStep2 from '../../assets/exercises/realistic/taichi-cloud-hands-female-step-2.webp';
import taichiCloudHandsFemaleStep3 from '../../assets/exercises/realistic/taichi-cloud-hands-female-step-3.webp';
import taichiOpenCloseFemaleStep0 from '../../assets/exercises/realistic/taichi-open-close-female-step-0.webp';
import taichiOpenCloseFemaleStep1 from '../../assets/exercises/realistic/taichi-open-close-female-step-1.webp';
import taichiOpenCloseFemaleStep2 from '../../assets/exercises/realistic/taichi-open-close-female-step-2.webp';
import taichiOpenCloseFemaleStep3 from '../../assets/exercises/realistic/taichi-open-close-female-step-3.webp';
import taichiBalanceSeatedStep0 from '../../assets/exercises/taichi-balance-seated-step-0.png';
import taichiBalanceSeatedStep1 from '../../assets/exercises/taichi-balance-seated-step-1.png';
import taichiBalanceSeatedStep2 from '../../assets/exercises/taichi-balance-seated-step-2.png';
import taichiBreathFlowStep0 from '../../assets/exercises/taichi-breath-flow-step-0.png';
import taichiBreathFlowStep1 from '../../assets/exercises/taichi-breath-flow-step-1.png';
import taichiBreathFlowStep2 from '../../assets/exercises/taichi-breath-flow-step-2.png';
import taichiCloudHandsStep0 from '../../assets/exercises/taichi-cloud-hands-step-0.png';
import taichiCloudHandsStep1 from '../../assets/exercises/taichi-cloud-hands-step-1.png';
import taichiCloudHandsStep2 from '../../assets/exercises/taichi-cloud-hands-step-2.png';
import taichiCloudHandsStep3 from '../../assets/exercises/taichi-cloud-hands-step-3.png';
import taichiOpenCloseStep0 from '../../assets/exercises/taichi-open-close-step-0.png';
import taichiOpenCloseStep1 from '../../assets/exercises/taichi-open-close-step-1.png';
import taichiOpenCloseStep2 from '../../assets/exercises/taichi-open-close-step-2.png';
import taichiOpenCloseStep3 from '../../assets/exercises/taichi-open-close-step-3.png';

export const EXERCISE_POSTERS: Readonly<Record<string, ImageSourcePropType>> = {
  'chair-wakeup#0': chairWakeupStep0,
  'chair-wakeup#1': chairWakeupStep1,
  'chair-wakeup#2': chairWakeupStep2,
  'chair-wakeup#3': chairWakeupStep3,
  'chair-wakeup#4': chairWakeupStep4,
  'chair-legs#0': chairLegsStep0,
  'chair-legs#1': chairLegsStep1,
  'chair-legs#2': chairLegsStep2,
  'chair-legs#3': chairLegsStep3,
  'chair-legs#4': chairLegsStep4,
  'chair-core#0': chairCoreStep0,
  'chair-core#1': chairCoreStep1,
  'chair-core#2': chairCoreStep2,
  'chair-core#3': chairCoreStep3,
  'chair-evening#0': chairEveningStep0,
  'chair-evening#1': chairEveningStep1,
  'chair-evening#2': chairEveningStep2,
  'chair-evening#3': chairEveningStep3,
  'taichi-open-close#0': taichiOpenCloseStep0,
  'taichi-open-close#1': taichiOpenCloseStep1,
  'taichi-open-close#2': taichiOpenCloseStep2,
  'taichi-open-close#3': taichiOpenCloseStep3,
  'taichi-cloud-hands#0': taichiCloudHandsStep0,
  'taichi-cloud-hands#1': taichiCloudHandsStep1,
  'taichi-cloud-hands#2': taichiCloudHandsStep2,
  'taichi-cloud-hands#3': taichiCloudHandsStep3,
  'taichi-balance-seated#0': taichiBalanceSeatedStep0,
  'taichi-balance-seated#1': taichiBalanceSeatedStep1,
  'taichi-balance-seated#2': taichiBalanceSeatedStep2,
  'taichi-breath-flow#0': taichiBreathFlowStep0,
  'taichi-breath-flow#1': taichiBreathFlowStep1,
  'taichi-breath-flow#2': taichiBreathFlowStep2,
  'band-row-seated#0': bandRowSeatedStep0,
  'band-row-seated#1': bandRowSeatedStep1,
  'band-row-seated#2': bandRowSeatedStep2,
  'band-row-seated#3': bandRowSeatedStep3,
  'band-press#0': bandPressStep0,
  'band-press#1': bandPressStep1,
  'band-press#2': bandPressStep2,
  'band-legs#0': bandLegsStep0,
  'band-legs#1': bandLegsStep1,
  'band-legs#2': bandLegsStep2,
  'band-posture#0': bandPostureStep0,
  'band-posture#1': bandPostureStep1,
  'band-posture#2': bandPostureStep2,
  'band-posture#3': bandPostureStep3,
  'chair-wakeup#0:female': chairWakeupFemaleStep0,
  'chair-wakeup#1:female': chairWakeupFemaleStep1,
  'chair-wakeup#2:female': chairWakeupFemaleStep2,
  'chair-wakeup#3:female': chairWakeupFemaleStep3,
  'chair-wakeup#4:female': chairWakeupFemaleStep4,
  'chair-legs#0:female': chairLegsFemaleStep0,
  'chair-legs#1:female': chairLegsFemaleStep1,
  'chair-legs#2:female': chairLegsFemaleStep2,
  'chair-legs#3:female': chairLegsFemaleStep3,
  'chair-legs#4:female': chairLegsFemaleStep4,
  'chair-core#0:female': chairCoreFemaleStep0,
  'chair-core#1:female': chairCoreFemaleStep1,
  'chair-core#2:female': chairCoreFemaleStep2,
  'chair-core#3:female': chairCoreFemaleStep3,
  'chair-evening#0:female': chairEveningFemaleStep0,
  'chair-evening#1:female': chairEveningFemaleStep1,
  'chair-evening#2:female': chairEveningFemaleStep2,
  'chair-evening#3:female': chairEveningFemaleStep3,
  'taichi-open-close#0:female': taichiOpenCloseFemaleStep0,
  'taichi-open-close#1:female': taichiOpenCloseFemaleStep1,
  'taichi-open-close#2:female': taichiOpenCloseFemaleStep2,
  'taichi-open-close#3:female': taichiOpenCloseFemaleStep3,
  'taichi-cloud-hands#0:female': taichiCloudHandsFemaleStep0,
  'taichi-cloud-hands#1:female': taichiCloudHandsFemaleStep1,
  'taichi-cloud-hands#2:female': taichiCloudHandsFemaleStep2,
  'taichi-cloud-hands#3:female': taichiCloudHandsFemaleStep3,
  'taichi-balance-seated#0:female': taichiBalanceSeatedFemaleStep0,
  'taichi-balance-seated#1:female': taichiBalanceSeatedFemaleStep1,
  'taichi-balance-seated#2:female': taichiBalanceSeatedFemaleStep2,
  'taichi-breath-flow#0:female': taichiBreathFlowFemaleStep0,
  'taichi-breath-flow#1:female': taichiBreathFlowFemaleStep1,
  'taichi-breath-flow#2:female': taichiBreathFlowFemaleStep2,
  'band-row-seated#0:female': bandRowSeatedFemaleStep0,
  'band-row-seated#1:female': bandRowSeatedFemaleStep1,
  'band-row-seated#2:female': bandRowSeatedFemaleStep2,
  'band-row-seated#3:female': bandRowSeatedFemaleStep3,
  'band-press#0:female': bandPressFemaleStep0,
  'band-press#1:female': bandPressFemaleStep1,
  'band-press#2:female': bandPressFemaleStep2,
  'band-legs#0:female': bandLegsFemaleStep0,
  'band-legs#1:female': bandLegsFemaleStep1,
  'band-legs#2:female': bandLegsFemaleStep2,
  'band-posture#0:female': bandPostureFemaleStep0,
  'band-posture#1:female': bandPostureFemaleStep1,
  'band-posture#2:female': bandPostureFemaleStep2,
  'band-posture#3:female': bandPostureFemaleStep3,
};
