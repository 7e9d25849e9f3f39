// @vitest-environment jsdom
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { he } from '@/i18n/he';
import { MemoryStore } from '@/store/memory-store';
import { getProfile, saveProfile } from '@/store/profile';
import { callAs } from '@/testing/account';
import { TestApp } from '@/testing/app';
import { phone } from '@/testing/phone';
import { PrivacyScreen } from './privacy-screen';

const { privacy, uiSettings } = he;
const ownerId = 'owner-1';

let store: MemoryStore;
let serverFails: boolean;
let responseIsLost: boolean;
let isOffline: boolean;
let isVisible: boolean;
/** Called for each request that onChange something. */
const onChange = vi.fn();

beforeEach(async () => {
  store = new MemoryStore();
  serverFails = false;
  responseIsLost = false;
  isOffline = false;
  isVisible = false;

  await callAs(ownerId);
  await saveProfile(store, { ownerId, displayName: 'דנה' }, 'Asia/Jerusalem');
  vi.stubGlobal('fetch', async (_: string, { method = 'GET', body }: RequestInit) => {
    if (method !== 'GET') onChange();
    if (method === 'GET' && isOffline) throw new TypeError('Failed to fetch');
    if (method !== 'GET' && serverFails) return Response.json({}, { status: 500 });
    if (method !== 'GET') {
      const { visibleToGroups, allowed } = JSON.parse(String(body));
      isVisible = visibleToGroups ?? allowed;
    }
    if (method !== 'GET' && responseIsLost) throw new TypeError('Failed to fetch');
    return Response.json({
      visibleToGroups: isVisible,
      displayName: 'דנה',
      hasAvatar: false,
      allowed: isVisible,
    });
  });
  const profile = await getProfile(store, ownerId);
  render(
    <TestApp app={{ store, profile }}>
      <PrivacyScreen />
    </TestApp>,
  );
  await waitFor(() => expect(isDisabled(privacy.shareName)).toBe(false));
});
afterEach(() => vi.unstubAllGlobals());

const toggle = (name: string) => screen.getByRole('switch', { name });
const isOn = (name: string) => toggle(name).getAttribute('aria-checked') === 'true';
const isDisabled = (name: string) => toggle(name).getAttribute('aria-disabled') === 'true';
const comeBack = () =>
  act(() => {
    phone().application.leave();
    phone().application.open();
  });
const grants = async () =>
  (await store.all('share_grant', { where: { ownerId } })).map(
    ({ scope, allowed }) => `${scope} ${allowed}`,
  );

test('shows the name as shared only once the server has accepted it', async () => {
  screen.getByText(uiSettings.anonymousMember);
  serverFails = true;
  fireEvent.click(toggle(privacy.shareName));
  await screen.findByText(privacy.shareSaveFailed);
  expect(isOn(privacy.shareName)).toBe(false);
  expect(await grants()).toEqual([]);

  serverFails = false;
  await waitFor(() => expect(isDisabled(privacy.shareName)).toBe(false));
  fireEvent.click(toggle(privacy.shareName));
  await waitFor(async () => expect(await grants()).toEqual(['nameAndPhoto 1']));
  await screen.findByText('דנה');
  expect(isOn(privacy.shareName)).toBe(true);
});

test.each([privacy.shareName, privacy.shareMealPhotos])(
  'counts a choice ("%s") as saved when only the response was lost',
  async (name) => {
    responseIsLost = true;
    fireEvent.click(toggle(name));
    await waitFor(async () => expect(await grants()).toHaveLength(1));
    await waitFor(() => expect(isOn(name)).toBe(true));
    expect(screen.queryByText(privacy.shareSaveFailed)).toBeNull();
  },
);

test.each([privacy.shareName, privacy.shareMealPhotos])(
  'keeps the switch ("%s") as it was last read, and usable, until the server tells more',
  async (name) => {
    fireEvent.click(toggle(name));
    await waitFor(() => expect(isOn(name)).toBe(true));
    await waitFor(() => expect(isDisabled(name)).toBe(false));

    responseIsLost = isOffline = true;
    fireEvent.click(toggle(name));
    await screen.findByText(privacy.shareUnread);
    await waitFor(() => expect(isDisabled(name)).toBe(false));
    expect(isOn(name)).toBe(true);

    // The server has the choice after all.
    isOffline = false;
    comeBack();
    await waitFor(() => expect(isOn(name)).toBe(false));
    expect(screen.queryByText(privacy.shareSaveFailed)).toBeNull();
    expect(screen.queryByText(privacy.shareUnread)).toBeNull();
  },
);

test('shows on return what another phone has changed', async () => {
  isVisible = true;
  comeBack();
  await waitFor(() => expect(isOn(privacy.shareName)).toBe(true));
  expect(isOn(privacy.shareMealPhotos)).toBe(true);
});

test('shares calories by default, and stores a change on the phone only', async () => {
  expect(isOn(privacy.shareNutritionNumbers)).toBe(true);
  fireEvent.click(toggle(privacy.shareNutritionNumbers));
  await waitFor(async () => expect(await grants()).toEqual(['nutritionNumbers 0']));
  expect(onChange).not.toHaveBeenCalled();
});

test('stores the choice about workouts on the phone only', async () => {
  expect(isOn(privacy.shareWorkouts)).toBe(false);
  fireEvent.click(toggle(privacy.shareWorkouts));
  await waitFor(async () => expect(await grants()).toEqual(['workouts 1']));
  await screen.findByText(he.tabs.workout);
  expect(isOn(privacy.shareWorkouts)).toBe(true);
  expect(onChange).not.toHaveBeenCalled();
});
