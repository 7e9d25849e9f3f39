import type { ComponentType } from 'react';
import { he } from '@/i18n/he';
import { isSmoker } from '@/profile/smoking-status';
import type { ProfileRow } from '@/store/tables/profile';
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

export type NavSection = {
  key: string;
  /** Name of its route file in `src/routes/(tabs)/`. */
  route: string;
  label: string;
  /** A longer name for the More screen; `label` by default. */
  title?: string;
  Icon: ComponentType<IconProps>;
  /** Restricts the section to some profiles. */
  isFor?: (profile: ProfileRow | null) => boolean;
};

const { smoking, tabs } = he;

/** The sections of the tab bar and the More screen, in order: the first half is the upper row. */
export const ALL_SECTIONS: readonly NavSection[] = [
  { key: 'today', route: 'index', label: tabs.today, Icon: HomeIcon },
  { key: 'friends', route: 'friends', label: tabs.friends, Icon: FriendsIcon },
  { key: 'meals', route: 'journal', label: tabs.journal, Icon: JournalIcon },
  { key: 'sleep', route: 'sleep-tab', label: tabs.sleep, Icon: MoonIcon },
  {
    key: 'smoking',
    route: 'smoking-tab',
    label: tabs.smoking,
    title: smoking.title,
    Icon: CigaretteIcon,
    isFor: isSmoker,
  },
  { key: 'steps', route: 'steps-tab', label: tabs.steps, Icon: StepsIcon },
  { key: 'workout', route: 'workout', label: tabs.workout, Icon: WorkoutIcon },
  { key: 'weight', route: 'weight-tab', label: tabs.weight, Icon: ScaleIcon },
  { key: 'vitamins', route: 'vitamins-tab', label: tabs.vitamins, Icon: PillIcon },
  { key: 'labs', route: 'labs-tab', label: tabs.labs, Icon: LabIcon },
  { key: 'insights', route: 'insights', label: tabs.insights, Icon: InsightsIcon },
  { key: 'screenTime', route: 'screen-time-tab', label: tabs.screenTime, Icon: PhoneIcon },
];

export const sectionsForProfile = (profile: ProfileRow | null, sections = ALL_SECTIONS) =>
  sections.filter(({ isFor }) => isFor?.(profile) ?? true);

const HALF = Math.ceil(ALL_SECTIONS.length / 2);

/** The two rows of the tab bar. The tabs of a row share its width, also when one is left out. */
export const tabsForProfile = (profile: ProfileRow | null) => [
  sectionsForProfile(profile, ALL_SECTIONS.slice(0, HALF)),
  sectionsForProfile(profile, ALL_SECTIONS.slice(HALF)),
];
