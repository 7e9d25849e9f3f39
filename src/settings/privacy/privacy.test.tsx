// @vitest-environment jsdom
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { he } from '@/i18n/he';
import { MemoryStore } from '@/store/memory-store';
import { getProfile, saveProfile } from '@/store/profile';
import { callAs } from '@/testing/account';
import { TestApp } from '@/testing/app';
import { PrivacyScreen } from './privacy-screen';

const { privacy, uiSettings } = he;
const ownerId = 'owner-1';

let store: MemoryStore;
let refuses: boolean;
let losesAnswers: boolean;
let isShown: boolean;
const changes = vi.fn();

beforeEach(async () => {
  store = new MemoryStore();
  refuses = false;
  losesAnswers = false;
  isShown = false;
  changes.mockReset();
  await callAs(ownerId);
  await saveProfile(store, { ownerId, displayName: 'דנה' }, 'Asia/Jerusalem');
  vi.stubGlobal('fetch', async (_: string, { method = 'GET' }: RequestInit) => {
    if (method !== 'GET') changes();
    if (method !== 'GET' && refuses) return Response.json({}, { status: 500 });
    if (method !== 'GET') isShown = true;
    if (method !== 'GET' && losesAnswers) throw new TypeError('Failed to fetch');
    return Response.json({
      visibleToGroups: isShown,
      displayName: 'דנה',
      hasAvatar: false,
      allowed: isShown,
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
const grants = async () =>
  (await store.all('share_grant', { where: { ownerId } })).map(
    ({ scope, allowed }) => `${scope} ${allowed}`,
  );

test('friends see a name once the server knows that they may', async () => {
  screen.getByText(uiSettings.anonymousMember);
  refuses = true;
  fireEvent.click(toggle(privacy.shareName));
  await screen.findByText(privacy.shareSaveFailed);
  expect(isOn(privacy.shareName)).toBe(false);
  expect(await grants()).toEqual([]);

  refuses = false;
  fireEvent.click(toggle(privacy.shareName));
  await waitFor(async () => expect(await grants()).toEqual(['nameAndPhoto 1']));
  await screen.findByText('דנה');
  expect(isOn(privacy.shareName)).toBe(true);
});

test('a change whose answer got lost is shown as the server has it', async () => {
  losesAnswers = true;
  fireEvent.click(toggle(privacy.shareMealPhotos));
  await waitFor(async () => expect(await grants()).toEqual(['mealPhotos 1']));
  expect(isOn(privacy.shareMealPhotos)).toBe(true);
  expect(screen.queryByText(privacy.shareSaveFailed)).toBeNull();
});

test('calories are shown until the person takes them away, and that asks no server', async () => {
  expect(isOn(privacy.shareNutritionNumbers)).toBe(true);
  fireEvent.click(toggle(privacy.shareNutritionNumbers));
  await waitFor(async () => expect(await grants()).toEqual(['nutritionNumbers 0']));
  expect(changes).not.toHaveBeenCalled();
});

test('a choice about workouts is kept on the phone', async () => {
  expect(isOn(privacy.shareWorkouts)).toBe(false);
  fireEvent.click(toggle(privacy.shareWorkouts));
  await waitFor(async () => expect(await grants()).toEqual(['workouts 1']));
  await screen.findByText(he.tabs.workout);
  expect(isOn(privacy.shareWorkouts)).toBe(true);
  expect(changes).not.toHaveBeenCalled();
});
