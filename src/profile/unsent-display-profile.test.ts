import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { shareGrantId } from '@/store/keys';
import { MemoryStore } from '@/store/memory-store';
import { saveProfile } from '@/store/profile';
import { callAs } from '@/testing/account';
import {
  sendDisplayChoice,
  sendUnsentDisplayProfile,
  updateDisplayProfile,
} from './unsent-display-profile';

type Server = (method: string) => Response | Promise<Response>;

const offline: Server = () => Promise.reject(new TypeError('Failed to fetch'));
const refusing: Server = () => Response.json({}, { status: 400 });
const answering =
  (visibleToGroups: boolean): Server =>
  () =>
    Response.json({ visibleToGroups, displayName: '', hasAvatar: false });

let store: MemoryStore;
let server: Server;
let names: string[] = [];
const onRequest = vi.fn();

beforeEach(async () => {
  store = new MemoryStore();
  await store.init();
  await callAs('dana');
  await rename('דנה');
  await allowSharing(true);
  names = [];
  onRequest.mockClear();
  vi.stubGlobal('fetch', async (_address: string, { method = 'GET', body }: RequestInit) => {
    onRequest();
    const answer = await server(method);
    if (body && answer.ok) names.push(JSON.parse(String(body)).displayName ?? 'no name');
    return answer;
  });
});
afterEach(() => vi.unstubAllGlobals());

const rename = (displayName: string) =>
  saveProfile(store, { ownerId: 'dana', displayName }, 'Asia/Jerusalem');

const allowSharing = (isAllowed: boolean) =>
  store.upsert('share_grant', {
    id: shareGrantId('dana', 'nameAndPhoto'),
    ownerId: 'dana',
    groupId: '',
    scope: 'nameAndPhoto',
    allowed: isAllowed ? 1 : 0,
    updatedAt: '2026-03-01T10:00:00.000Z',
  });

test('sends the current name, once, after earlier attempts have failed', async () => {
  server = offline;
  expect(await sendDisplayChoice(store, 'dana')).toBe('waiting');
  await rename('דנה לוי');
  expect(await updateDisplayProfile(store, 'dana')).toBe('waiting');

  server = answering(true);
  expect(await sendUnsentDisplayProfile(store, 'dana')).toBe('sent');
  expect(names).toEqual(['דנה לוי']);
  onRequest.mockClear();
  expect(await sendUnsentDisplayProfile(store, 'dana')).toBe('sent');
  expect(onRequest).not.toHaveBeenCalled();
});

test.each([
  { when: 'sharing was switched off', meanwhile: () => allowSharing(false), shown: ['no name'] },
  { when: 'another account is signed in', meanwhile: () => callAs('noa'), shown: [] },
])('does not send the name when $when', async ({ meanwhile, shown }) => {
  server = offline;
  await sendDisplayChoice(store, 'dana');
  await meanwhile();
  server = answering(true);
  await sendUnsentDisplayProfile(store, 'dana');
  expect(names).toEqual(shown);

  await callAs('dana');
  await sendUnsentDisplayProfile(store, 'dana');
  expect(names).toHaveLength(1);
});

test('sends an edit only when the groups see the profile', async () => {
  server = answering(false);
  expect(await updateDisplayProfile(store, 'dana')).toBe('sent');
  expect(names).toEqual([]);
  server = answering(true);
  await updateDisplayProfile(store, 'dana');
  expect(names).toEqual(['דנה']);
});

test('does not retry what the server has refused', async () => {
  server = refusing;
  expect(await sendDisplayChoice(store, 'dana')).toBe('refused');
  server = answering(true);
  await sendUnsentDisplayProfile(store, 'dana');
  expect(names).toEqual([]);
});
