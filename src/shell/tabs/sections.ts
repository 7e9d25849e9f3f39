import type { ComponentType } from 'react';
import { he } from '@/i18n/he';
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
  /** Name of its route in the tab bar, and of its file in `src/routes/(tabs)/`. */
  tabName: string;
  /** The path that opens it. */
  href: string;
  label: string;
  /** A longer name for the More screen; `label` by default. */
  title?: string;
  Icon: ComponentType<IconProps>;
  /** Restricts the section to profiles with this flag. */
  flag?: string;
};

const { smoking, tabs } = he;

const SECTIONS: readonly Omit<NavSection, 'href'>[] = [
  { key: 'today', tabName: 'index', label: tabs.today, Icon: HomeIcon },
  { key: 'friends', tabName: 'friends', label: tabs.friends, Icon: FriendsIcon },
  { key: 'meals', tabName: 'journal', label: tabs.journal, Icon: JournalIcon },
  { key: 'sleep', tabName: 'sleep-tab', label: tabs.sleep, Icon: MoonIcon },
  {
    key: 'smoking',
    tabName: 'smoking-tab',
    label: tabs.smoking,
    title: smoking.title,
    Icon: CigaretteIcon,
    flag: 'smoker',
  },
  { key: 'steps', tabName: 'steps-tab', label: tabs.steps, Icon: StepsIcon },
  { key: 'workout', tabName: 'workout', label: tabs.workout, Icon: WorkoutIcon },
  { key: 'weight', tabName: 'weight-tab', label: tabs.weight, Icon: ScaleIcon },
  { key: 'vitamins', tabName: 'vitamins-tab', label: tabs.vitamins, Icon: PillIcon },
  { key: 'labs', tabName: 'labs-tab', label: tabs.labs, Icon: LabIcon },
  { key: 'insights', tabName: 'insights', label: tabs.insights, Icon: InsightsIcon },
  { key: 'screenTime', tabName: 'screen-time-tab', label: tabs.screenTime, Icon: PhoneIcon },
];

/** The sections of the tab bar and the More screen, in order. */
export const ALL_SECTIONS: readonly NavSection[] = SECTIONS.map((section) => ({
  ...section,
  href: section.tabName === 'index' ? '/(tabs)' : `/(tabs)/${section.tabName}`,
}));

/** The names of the tabs, in order: the first half is the upper row. */
export const PRIMARY_TABS = ALL_SECTIONS.map(({ tabName }) => tabName);

const HALF = Math.ceil(PRIMARY_TABS.length / 2);
export const NAV_ROWS = [PRIMARY_TABS.slice(0, HALF), PRIMARY_TABS.slice(HALF)];

/** The tab that is selected while a route is open. The More screen has none. */
export const navigationTabForRoute = (routeName = '') =>
  PRIMARY_TABS.includes(routeName) ? routeName : null;

/** The sections that a profile with these flags has. */
export const sectionsForProfile = (flags?: readonly string[] | null) =>
  ALL_SECTIONS.filter(({ flag }) => !flag || flags?.includes(flag));

/** The rows of the tab bar. The tabs of a row share its width, also when one is left out. */
export function tabsForProfile(flags?: readonly string[] | null): string[][] {
  const offered = sectionsForProfile(flags).map(({ tabName }) => tabName);
  return NAV_ROWS.map((row) => row.filter((tabName) => offered.includes(tabName)));
}
