import { expect, test } from 'vitest';
import {
  ALL_SECTIONS,
  hasActiveSmokerProfile,
  navigationTabForRoute,
  PRIMARY_TABS,
  sectionsForProfile,
  tabsForProfile,
} from './navigation';

test.each([
  { flags: null, offered: false },
  { flags: [], offered: false },
  { flags: ['nonSmoker'], offered: false },
  { flags: ['vegetarian', 'smoker'], offered: true },
])('cigarettes are offered to $flags: $offered', ({ flags, offered }) => {
  const hidden = offered ? '' : 'smoking-tab';
  const expected = PRIMARY_TABS.filter((name) => name !== hidden);

  expect(tabsForProfile(flags).flat()).toEqual(expected);
  expect(sectionsForProfile(flags).map(({ tabName }) => tabName)).toEqual(expected);
});

test('the sections stand in the order of the bar', () => {
  expect(ALL_SECTIONS.map(({ tabName }) => tabName)).toEqual(PRIMARY_TABS);
});

test.each([
  { route: 'index', tab: 'index' },
  { route: 'more', tab: null },
  { route: undefined, tab: null },
])('on $route the active tab is $tab', ({ route, tab }) => {
  expect(navigationTabForRoute(route)).toBe(tab);
});

const smoker = { ownerId: 'me', flags: ['smoker'] };
test.each([
  { whose: 'their own', profile: smoker, isDemo: false, smokes: true },
  { whose: "another's", profile: { ...smoker, ownerId: 'you' }, isDemo: false, smokes: false },
  { whose: "the example's", profile: smoker, isDemo: true, smokes: false },
  { whose: 'no', profile: null, isDemo: false, smokes: false },
])('somebody with $whose profile smokes: $smokes', ({ profile, isDemo, smokes }) => {
  expect(hasActiveSmokerProfile(profile, 'me', isDemo)).toBe(smokes);
});
