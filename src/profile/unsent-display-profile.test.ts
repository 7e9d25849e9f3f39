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
const asked = vi.fn();

beforeEach(async () => {
  store = new MemoryStore();
  await store.init();
  await callAs('dana');
  await named('דנה');
  await agreed(true);
  names = [];
  asked.mockReset();
  vi.stubGlobal('fetch', async (_address: string, { method = 'GET', body }: RequestInit) => {
    asked();
    const answer = await server(method);
    if (body && answer.ok) names.push(JSON.parse(String(body)).displayName ?? 'nobody');
    return answer;
  });
});
afterEach(() => vi.unstubAllGlobals());

const named = (displayName: string) =>
  saveProfile(store, { ownerId: 'dana', displayName }, 'Asia/Jerusalem');

const agreed = (isAllowed: boolean) =>
  store.upsert('share_grant', {
    id: shareGrantId('dana', 'nameAndPhoto'),
    ownerId: 'dana',
    groupId: '',
    scope: 'nameAndPhoto',
    allowed: isAllowed ? 1 : 0,
    updatedAt: '2026-03-01T10:00:00.000Z',
  });

test('a name that could not be sent is sent later, as it is then, and only once', async () => {
  server = offline;
  expect(await sendDisplayChoice(store, 'dana')).toBe(false);
  await named('דנה לוי');
  expect(await updateDisplayProfile(store, 'dana')).toBe(false);

  server = answering(true);
  expect(await sendUnsentDisplayProfile(store, 'dana')).toBe(true);
  expect(names).toEqual(['דנה לוי']);
  asked.mockReset();
  expect(await sendUnsentDisplayProfile(store, 'dana')).toBe(true);
  expect(asked).not.toHaveBeenCalled();
});

test.each([
  { when: 'the person has changed their mind', meanwhile: () => agreed(false), shown: ['nobody'] },
  { when: 'somebody else is signed in', meanwhile: () => callAs('noa'), shown: [] },
])('no name is sent when $when', async ({ meanwhile, shown }) => {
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

test('an edit renews only what the groups see', async () => {
  server = answering(false);
  expect(await updateDisplayProfile(store, 'dana')).toBe(true);
  expect(names).toEqual([]);
  server = answering(true);
  await updateDisplayProfile(store, 'dana');
  expect(names).toEqual(['דנה']);
});

test('what the server refuses is not offered again', async () => {
  server = refusing;
  expect(await sendDisplayChoice(store, 'dana')).toBe(false);
  server = answering(true);
  await sendUnsentDisplayProfile(store, 'dana');
  expect(names).toEqual([]);
});
