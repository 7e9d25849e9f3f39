// @vitest-environment jsdom
import { fireEvent, render, screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { he } from '@/i18n/he';
import { system } from '@/platform/system';
import { MemoryStore } from '@/store/memory-store';
import { getProfile, saveProfile } from '@/store/profile';
import { saveWeight } from '@/store/weight';
import { callAs } from '@/testing/account';
import { TestApp } from '@/testing/app';
import { router } from '@/testing/router';
import { EditProfileScreen } from './edit-profile-screen';

const ownerId = 'dana';
const today = '2026-03-03';
const known = { ownerId, displayName: 'דנה', heightCm: 170, heightMeasuredAt: '2026-01-05' };

let store: MemoryStore;
let isOnline: boolean;
/** What the server was told, and how often it was asked. */
let told: unknown[] = [];
const asked = vi.fn();

beforeEach(async () => {
  store = new MemoryStore();
  isOnline = true;
  told = [];
  asked.mockReset();
  router.back.mockReset();
  await callAs(ownerId);
  await saveProfile(store, { ...known, flags: ['kidneyDisease', 'smoker'] }, 'Asia/Jerusalem');
  await saveWeight(store, { ownerId, valueKg: 70, measuredAt: '2026-02-01' });
  vi.stubGlobal('fetch', async (_: string, { body }: RequestInit) => {
    asked();
    if (!isOnline) throw new TypeError('Failed to fetch');
    if (body) told.push(JSON.parse(String(body)));
    return Response.json({ visibleToGroups: true, displayName: '', hasAvatar: false });
  });
  const profile = await getProfile(store, ownerId);
  render(
    <TestApp app={{ store, today, profile, session: { ownerId, groupId: '', isDemo: false } }}>
      <EditProfileScreen />
    </TestApp>,
  );
});
afterEach(() => vi.unstubAllGlobals());

const write = (label: string, value: string) =>
  fireEvent.change(screen.getByLabelText(label), { target: { value } });
const choose = (label: string) => fireEvent.click(screen.getByLabelText(label));
const save = () => fireEvent.click(screen.getByText(he.common.save));
const left = (times = 1) => waitFor(() => expect(router.back).toHaveBeenCalledTimes(times));
const weights = () => store.all('body_measurement', { where: { ownerId } });

test('a new weight is one more weighing, and no business of the server', async () => {
  write('משקל (ק״ג)', '72,5');
  save();
  await left();
  expect(await weights()).toHaveLength(2);
  expect(await getProfile(store, ownerId)).toMatchObject({
    weightKg: 72.5,
    weightMeasuredAt: today,
    heightMeasuredAt: known.heightMeasuredAt,
  });
  expect(asked).not.toHaveBeenCalled();
});

test('the weight of the set-up, which only the profile knows, stays as a weighing', async () => {
  await store.removeWhere('body_measurement', { ownerId });
  write('משקל (ק״ג)', '72,5');
  save();
  await left();
  expect((await weights()).map(({ value }) => value).sort()).toEqual([70, 72.5]);
});

test('what was taken back is gone, and the weighings stay', async () => {
  write('משקל (ק״ג)', '');
  choose(he.profile.smokingNo);
  choose(he.profile.flag.pregnancy);
  save();
  await left();
  expect(await weights()).toHaveLength(1);
  expect(await getProfile(store, ownerId)).toMatchObject({
    weightKg: null,
    weightMeasuredAt: null,
    flags: ['kidneyDisease', 'nonSmoker', 'pregnancy'],
  });
});

test('a wrong age is said and nothing is stored', async () => {
  write('גיל', '131');
  write('שם פרטי', 'דניאלה');
  save();
  await screen.findByText(he.profile.invalidAge);
  expect(await getProfile(store, ownerId)).toMatchObject({ displayName: 'דנה' });
  write('גיל', '30');
  expect(screen.queryByText(he.profile.invalidAge)).toBeNull();
});

test('a new name that friends cannot see yet is kept, and sent with the next press', async () => {
  isOnline = false;
  write('שם פרטי', 'דניאלה');
  save();
  await screen.findByText(he.profile.publicSaveFailed);
  expect(await getProfile(store, ownerId)).toMatchObject({ displayName: 'דניאלה' });
  expect(router.back).not.toHaveBeenCalled();

  isOnline = true;
  save();
  await left();
  expect(told).toEqual([{ displayName: 'דניאלה' }]);
});

test('whoever takes the photo back takes it from their friends, too', async () => {
  fireEvent.click(screen.getByText(he.profile.resetPhoto));
  save();
  await left();
  expect(told).toEqual([
    { displayName: 'דנה', avatarJpegBase64: null, avatarThumbJpegBase64: null },
  ]);
});

test('whoever goes back without saving has changed nothing, and is asked nothing', async () => {
  const ask = vi.spyOn(system, 'ask');
  choose(he.profile.flag.pregnancy);
  fireEvent.click(screen.getByLabelText(he.common.back));
  await left();
  expect(ask).not.toHaveBeenCalled();
  expect(await getProfile(store, ownerId)).toMatchObject({ flags: ['kidneyDisease', 'smoker'] });
});
