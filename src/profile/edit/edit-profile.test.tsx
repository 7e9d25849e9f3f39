// @vitest-environment jsdom
import { act, cleanup, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { he } from '@/i18n/he';
import { system } from '@/platform/system';
import { PrivacyScreen } from '@/settings/privacy/privacy-screen';
import { MemoryStore } from '@/store/memory-store';
import { getProfile, saveProfile } from '@/store/profile';
import { saveWeight } from '@/store/weight';
import { callAs } from '@/testing/account';
import { TestApp } from '@/testing/app';
import { router } from '@/testing/router';
import { WEIGHT_UNIT } from '@/weight/weight-unit';
import { EditProfileScreen } from './edit-profile-screen';

const { onboarding, profile: texts } = he;
const weightLabel = `${texts.weight} (${WEIGHT_UNIT})`;
const ownerId = 'dana';
const today = '2026-03-03';
const known = { ownerId, displayName: 'דנה', heightCm: 170, heightMeasuredAt: '2026-01-05' };

async function open(Shown = EditProfileScreen) {
  const profile = await getProfile(store, ownerId);
  render(
    <TestApp app={{ store, today, profile, session: { ownerId, groupId: '', isDemo: false } }}>
      <Shown />
    </TestApp>,
  );
}

let store: MemoryStore;
let isOnline: boolean;
let isVisible: boolean;
/** Bodies of the requests that reached the server. */
let received: unknown[] = [];

beforeEach(async () => {
  store = new MemoryStore();
  isOnline = true;
  isVisible = true;
  received = [];
  await callAs(ownerId);
  await saveProfile(store, { ...known, flags: ['kidneyDisease', 'smoker'] }, 'Asia/Jerusalem');
  await saveWeight(store, { ownerId, valueKg: 70, measuredAt: '2026-02-01' });
  vi.stubGlobal('fetch', async (_: string, { body }: RequestInit) => {
    if (!isOnline) throw new TypeError('Failed to fetch');
    if (body) received.push(JSON.parse(String(body)));
    return Response.json({ visibleToGroups: isVisible, displayName: '', hasAvatar: false });
  });
  await open();
});
afterEach(() => vi.unstubAllGlobals());

const type = (label: string, value: string) =>
  fireEvent.change(screen.getByLabelText(label), { target: { value } });
const choose = (label: string) => fireEvent.click(screen.getByLabelText(label));
const save = () => fireEvent.click(screen.getByText(he.common.save));
const screenLeft = () => waitFor(() => expect(router.back).toHaveBeenCalledOnce());
const weights = () => store.all('body_measurement', { where: { ownerId } });

test('adds a measurement for a new weight', async () => {
  type(weightLabel, '72,5');
  save();
  await screenLeft();
  expect(await weights()).toHaveLength(2);
  expect(await getProfile(store, ownerId)).toMatchObject({
    weightKg: 72.5,
    weightMeasuredAt: today,
    heightMeasuredAt: known.heightMeasuredAt,
  });
});

test('keeps the weight from onboarding as a measurement when it is replaced', async () => {
  await store.removeWhere('body_measurement', { ownerId });
  type(weightLabel, '72,5');
  save();
  await screenLeft();
  expect((await weights()).map(({ value }) => value).sort()).toEqual([70, 72.5]);
});

test('clears fields and answers, but not the measurements', async () => {
  type(weightLabel, '');
  choose(he.profile.smokingNo);
  choose(he.profile.flag.pregnancy);
  save();
  await screenLeft();
  expect(await weights()).toHaveLength(1);
  expect(await getProfile(store, ownerId)).toMatchObject({
    weightKg: null,
    weightMeasuredAt: null,
    flags: ['kidneyDisease', 'nonSmoker', 'pregnancy'],
  });
});

test('saves nothing and shows a warning when the age is invalid', async () => {
  type(texts.age, '131');
  type(onboarding.namePlaceholder, 'דניאלה');
  save();
  await screen.findByText(he.profile.invalidAge);
  expect(await getProfile(store, ownerId)).toMatchObject({ displayName: 'דנה' });
  type(texts.age, '30');
  expect(screen.queryByText(he.profile.invalidAge)).toBeNull();
});

test('saves a new name while offline, and sends it with the next press', async () => {
  isOnline = false;
  type(onboarding.namePlaceholder, 'דניאלה');
  save();
  await screen.findByText(he.profile.publicSaveFailed);
  expect(await getProfile(store, ownerId)).toMatchObject({ displayName: 'דניאלה' });
  expect(router.back).not.toHaveBeenCalled();

  isOnline = true;
  // The warning can appear a moment before the effect that enables the button again.
  await act(async () => undefined);
  save();
  await screenLeft();
  expect(received).toEqual([{ displayName: 'דניאלה' }]);
});

test('sends nothing when the groups do not see the name', async () => {
  isVisible = false;
  type(onboarding.namePlaceholder, 'דניאלה');
  save();
  await screenLeft();
  expect(received).toEqual([]);
});

const noPhotos = { avatarJpegBase64: null, avatarThumbJpegBase64: null };

test.each([
  { what: 'shown', body: noPhotos },
  { what: 'hidden', body: { ...noPhotos, visibleToGroups: false } },
])('also deletes a removed photo from the server while the profile is $what', async (row) => {
  isVisible = row.what === 'shown';
  fireEvent.click(screen.getByText(he.profile.resetPhoto));
  save();
  await screenLeft();
  expect(received).toEqual([{ displayName: 'דנה', ...row.body }]);
});

/** The screen is left, and the connection returns. */
async function removePhotoOffline() {
  isOnline = false;
  fireEvent.click(screen.getByText(he.profile.resetPhoto));
  save();
  await screen.findByText(he.profile.publicSaveFailed);

  cleanup();
  isOnline = true;
}

test('deletes a photo that was removed offline with the next save, also after leaving', async () => {
  await removePhotoOffline();
  await open();
  save();
  await screenLeft();
  expect(received).toEqual([{ displayName: 'דנה', ...noPhotos }]);
});

test('deletes a photo that was removed offline when name and photo are shared again', async () => {
  await removePhotoOffline();
  isVisible = false;
  await open(PrivacyScreen);
  const shareName = screen.getByRole('switch', { name: he.privacy.shareName });
  await waitFor(() => expect(shareName.getAttribute('aria-disabled')).not.toBe('true'));
  fireEvent.click(shareName);
  await waitFor(async () => expect(await store.count('share_grant', { ownerId })).toBe(1));

  cleanup();
  isVisible = true;
  await open();
  save();
  await screenLeft();
  expect(received).toEqual([
    { displayName: 'דנה', visibleToGroups: true, ...noPhotos },
    { displayName: 'דנה' },
  ]);
});

test('discards changes without a question when going back', async () => {
  const ask = vi.spyOn(system, 'ask');
  choose(he.profile.flag.pregnancy);
  fireEvent.click(screen.getByLabelText(he.common.back));
  await screenLeft();
  expect(ask).not.toHaveBeenCalled();
  expect(await getProfile(store, ownerId)).toMatchObject({ flags: ['kidneyDisease', 'smoker'] });
});
