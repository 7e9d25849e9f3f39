import type { ComponentType } from 'react';
import type { TabName } from '@/screen/navigation';
import {
  CigaretteIcon,
  FriendsIcon,
  HomeIcon,
  type IconProps,
  InsightsIcon,
  JournalIcon,
  LabIcon,
  MoonIcon,
  PhoneIcon,
  PillIcon,
  ScaleIcon,
  StepsIcon,
  WorkoutIcon,
} from '@/ui';

export const SECTION_ICONS: Record<TabName, ComponentType<IconProps>> = {
  index: HomeIcon,
  friends: FriendsIcon,
  journal: JournalIcon,
  'sleep-tab': MoonIcon,
  'smoking-tab': CigaretteIcon,
  'steps-tab': StepsIcon,
  workout: WorkoutIcon,
  'weight-tab': ScaleIcon,
  'vitamins-tab': PillIcon,
  'labs-tab': LabIcon,
  insights: InsightsIcon,
  'screen-time-tab': PhoneIcon,
};
