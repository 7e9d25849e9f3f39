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
};
