// Written by `npm run pictures`.

import type { ImageSourcePropType } from 'react-native';
import bandsStudioFemale from '../../assets/studio/bands-studio-female.webp';
import bandsStudioMale from '../../assets/studio/bands-studio-male.webp';
import chairStudio from '../../assets/studio/chair-studio.webp';
import chairStudioMale from '../../assets/studio/chair-studio-male.webp';
import chairStudioNeutral from '../../assets/studio/chair-studio-neutral.webp';
import conditioningStudioFemale from '../../assets/studio/conditioning-studio-female.webp';
import conditioningStudioMale from '../../assets/studio/conditioning-studio-male.webp';
import conditioningStudioNeutral from '../../assets/studio/conditioning-studio-neutral.webp';
import taichiStudioFemale from '../../assets/studio/taichi-studio-female.webp';
import taichiStudioMale from '../../assets/studio/taichi-studio-male.webp';

export const STUDIO_COVERS: Readonly<
  Record<
    'chair' | 'bands' | 'seatedTaiChi' | 'conditioning',
    Readonly<Record<'female' | 'male' | 'neutral', ImageSourcePropType>>
  >
> = {
  chair: { female: chairStudio, male: chairStudioMale, neutral: chairStudioNeutral },
  bands: { female: bandsStudioFemale, male: bandsStudioMale, neutral: chairStudioNeutral },
  seatedTaiChi: { female: taichiStudioFemale, male: taichiStudioMale, neutral: chairStudioNeutral },
  conditioning: {
    female: conditioningStudioFemale,
    male: conditioningStudioMale,
    neutral: conditioningStudioNeutral,
  },
};
