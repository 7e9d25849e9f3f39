import type { ProfileRow } from '@/store/tables/profile';

/** Every section, in the two rows of the bar. */
export const NAV_ROWS = [
  ['index', 'friends', 'journal', 'sleep-tab', 'smoking-tab', 'steps-tab'],
  ['workout', 'weight-tab', 'vitamins-tab', 'labs-tab', 'insights', 'screen-time-tab'],
] as const;

export type TabName = (typeof NAV_ROWS)[number][number];

export const PRIMARY_TABS: readonly TabName[] = NAV_ROWS.flat();

export const ALL_SECTIONS = [
  { key: 'today', href: '/(tabs)', tabName: 'index' },
  { key: 'friends', href: '/(tabs)/friends', tabName: 'friends' },
  { key: 'meals', href: '/(tabs)/journal', tabName: 'journal' },
  { key: 'sleep', href: '/(tabs)/sleep-tab', tabName: 'sleep-tab' },
  { key: 'smoking', href: '/(tabs)/smoking-tab', tabName: 'smoking-tab' },
  { key: 'steps', href: '/(tabs)/steps-tab', tabName: 'steps-tab' },
  { key: 'workout', href: '/(tabs)/workout', tabName: 'workout' },
  { key: 'weight', href: '/(tabs)/weight-tab', tabName: 'weight-tab' },
  { key: 'vitamins', href: '/(tabs)/vitamins-tab', tabName: 'vitamins-tab' },
  { key: 'labs', href: '/(tabs)/labs-tab', tabName: 'labs-tab' },
  { key: 'insights', href: '/(tabs)/insights', tabName: 'insights' },
  { key: 'screenTime', href: '/(tabs)/screen-time-tab', tabName: 'screen-time-tab' },
] as const satisfies readonly { key: string; href: string; tabName: TabName }[];

export type NavSection = (typeof ALL_SECTIONS)[number];

type Flags = readonly string[] | null;

const isSmoker = (flags: Flags) => flags?.includes('smoker') ?? false;

/** The tab that shows a route as active; none does for a route that is no section. */
export function navigationTabForRoute(routeName?: string): TabName | null {
  return PRIMARY_TABS.find((name) => name === routeName) ?? null;
}

export function tabsForProfile(flags: Flags): TabName[][] {
  return NAV_ROWS.map((row) => row.filter((name) => name !== 'smoking-tab' || isSmoker(flags)));
}

export function sectionsForProfile(flags: Flags): NavSection[] {
  return ALL_SECTIONS.filter(({ key }) => key !== 'smoking' || isSmoker(flags));
}

/** Only what somebody says about themselves counts, not what another record or the example says. */
export function hasActiveSmokerProfile(
  profile: Pick<ProfileRow, 'ownerId' | 'flags'> | null,
  ownerId: string,
  isDemo: boolean,
): boolean {
  return !isDemo && profile?.ownerId === ownerId && isSmoker(profile.flags);
}
