// Written by `npm run pictures`.

import type { ImageSourcePropType } from 'react-native';
import chairCoreFemaleStep0 from '../../assets/exercises/realistic/chair-core-female-step-0.webp';
import chairCoreFemaleStep1 from '../../assets/exercises/realistic/chair-core-female-step-1.webp';
import chairCoreFemaleStep2 from '../../assets/exercises/realistic/chair-core-female-step-2.webp';
import chairCoreFemaleStep3 from '../../assets/exercises/realistic/chair-core-female-step-3.webp';
import chairCoreMaleStep0 from '../../assets/exercises/realistic/chair-core-male-step-0.webp';
import chairCoreMaleStep1 from '../../assets/exercises/realistic/chair-core-male-step-1.webp';
import chairCoreMaleStep2 from '../../assets/exercises/realistic/chair-core-male-step-2.webp';
import chairCoreMaleStep3 from '../../assets/exercises/realistic/chair-core-male-step-3.webp';
import chairWakeupFemaleStep0 from '../../assets/exercises/realistic/chair-wakeup-female-step-0.webp';
import chairWakeupFemaleStep1 from '../../assets/exercises/realistic/chair-wakeup-female-step-1.webp';
import chairWakeupFemaleStep2 from '../../assets/exercises/realistic/chair-wakeup-female-step-2.webp';
import chairWakeupFemaleStep3 from '../../assets/exercises/realistic/chair-wakeup-female-step-3.webp';
import chairWakeupFemaleStep4 from '../../assets/exercises/realistic/chair-wakeup-female-step-4.webp';
import chairWakeupMaleStep0 from '../../assets/exercises/realistic/chair-wakeup-male-step-0.webp';
import chairWakeupMaleStep1 from '../../assets/exercises/realistic/chair-wakeup-male-step-1.webp';
import chairWakeupMaleStep2 from '../../assets/exercises/realistic/chair-wakeup-male-step-2.webp';
import chairWakeupMaleStep3 from '../../assets/exercises/realistic/chair-wakeup-male-step-3.webp';
import chairWakeupMaleStep4 from '../../assets/exercises/realistic/chair-wakeup-male-step-4.webp';
import conditioningBurpeesFemaleStep0 from '../../assets/exercises/realistic/conditioning-burpees-female-step-0.webp';
import conditioningBurpeesFemaleStep1 from '../../assets/exercises/realistic/conditioning-burpees-female-step-1.webp';
import conditioningBurpeesFemaleStep2 from '../../assets/exercises/realistic/conditioning-burpees-female-step-2.webp';
import conditioningBurpeesFemaleStep3 from '../../assets/exercises/realistic/conditioning-burpees-female-step-3.webp';
import conditioningBurpeesFemaleStep4 from '../../assets/exercises/realistic/conditioning-burpees-female-step-4.webp';
import conditioningBurpeesMaleStep0 from '../../assets/exercises/realistic/conditioning-burpees-male-step-0.webp';
import conditioningBurpeesMaleStep1 from '../../assets/exercises/realistic/conditioning-burpees-male-step-1.webp';
import conditioningBurpeesMaleStep2 from '../../assets/exercises/realistic/conditioning-burpees-male-step-2.webp';
import conditioningBurpeesMaleStep3 from '../../assets/exercises/realistic/conditioning-burpees-male-step-3.webp';
import conditioningBurpeesMaleStep4 from '../../assets/exercises/realistic/conditioning-burpees-male-step-4.webp';

export const EXERCISE_PHOTOGRAPHS: Readonly<
  Record<string, Readonly<Record<'female' | 'male', ImageSourcePropType>>>
> = {
  'chair-wakeup#0': { female: chairWakeupFemaleStep0, male: chairWakeupMaleStep0 },
  'chair-wakeup#1': { female: chairWakeupFemaleStep1, male: chairWakeupMaleStep1 },
  'chair-wakeup#2': { female: chairWakeupFemaleStep2, male: chairWakeupMaleStep2 },
  'chair-wakeup#3': { female: chairWakeupFemaleStep3, male: chairWakeupMaleStep3 },
  'chair-wakeup#4': { female: chairWakeupFemaleStep4, male: chairWakeupMaleStep4 },
  'chair-core#0': { female: chairCoreFemaleStep0, male: chairCoreMaleStep0 },
  'chair-core#1': { female: chairCoreFemaleStep1, male: chairCoreMaleStep1 },
  'chair-core#2': { female: chairCoreFemaleStep2, male: chairCoreMaleStep2 },
  'chair-core#3': { female: chairCoreFemaleStep3, male: chairCoreMaleStep3 },
  'conditioning-burpees#0': {
    female: conditioningBurpeesFemaleStep0,
    male: conditioningBurpeesMaleStep0,
  },
  'conditioning-burpees#1': {
    female: conditioningBurpeesFemaleStep1,
    male: conditioningBurpeesMaleStep1,
  },
  'conditioning-burpees#2': {
    female: conditioningBurpeesFemaleStep2,
    male: conditioningBurpeesMaleStep2,
  },
  'conditioning-burpees#3': {
    female: conditioningBurpeesFemaleStep3,
    male: conditioningBurpeesMaleStep3,
  },
  'conditioning-burpees#4': {
    female: conditioningBurpeesFemaleStep4,
    male: conditioningBurpeesMaleStep4,
  },
};
