import type { ImageSourcePropType } from 'react-native';
import type { ExerciseCategory } from './catalogue';
import type { StudioAppearance } from './studio-appearance';

export const STUDIO_COVERS: Partial<
  Record<ExerciseCategory, Record<StudioAppearance, ImageSourcePropType>>
> = {};
