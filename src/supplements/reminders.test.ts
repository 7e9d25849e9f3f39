// @vitest-environment jsdom
import { afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { dayOfWeek, rangeDays } from '@/store/days';
import { SUPPLEMENT_REMINDER_OWNER_KEY } from '@/store/keys';
import { inOwnersTurn } from '@/store/owners-turn';
import { logSupplement } from '@/store/supplement-logs';
import { deactivateSupplement } from '@/store/supplements';
import { stores, type TestStore } from '@/testing/stores';
import type { SupplementReminder } from './reminder-rules';
import { savingReminder } from './supplement-reminders';

const zone = 'Asia/Jerusalem';
const ownerId = 'dana';
let store: TestStore;
vi.mock('@/store/get-store', () => ({ getStore: async () => store }));

/** Loads everything anew, as after the process ended. What the phone remembers stays. */
async function startApplication() {
  vi.resetModules();
  const { setSupplementReminderOwner } = await import('./reminder-owner');
  const { syncSupplementReminderNotifications } = await import('./reminder-schedule');
  await import('./reminder-task');
  const phone = window.pretendPhone;
  if (!phone) throw new Error('The page has no pretend phone');
  phone.application.leave();
  const plan = async (owner = ownerId, isOn = true) => {
    await setSupplementReminderOwner(owner, zone);
    return syncSupplementReminderNotifications(store, owner, zone, isOn);
  };
  const planned = () =>
    phone.notifications
      .scheduled()
      .map(({ id }) => id.slice(16))
      .sort();
  const shown = () => phone.notifications.entries().map(({ id }) => id.slice(16));
  const press = (id: string, button: 'taken' | 'snooze') =>
    phone.notifications.press(`ovra-supplement-${id}`, `ovra-supplement-${button}`);
  return { phone, plan, planned, shown, press, setSupplementReminderOwner };
}

const everyDay = { enabled: true, weekdays: [0, 1, 2, 3, 4, 5, 6], times: ['08:00'] };

/** An item of the routine, whose id is its name. */
async function take(name: string, plan: Partial<SupplementReminder>) {
  await store.upsert('supplement', { id: name, ownerId, name, timingKey: 'daily', active: 1 });
  const reminder = { ...everyDay, ...plan, supplementId: name };
  await inOwnersTurn(store, ownerId, async (store) =>
    store.change([await savingReminder(store, ownerId, reminder)]),
  );
}

const at = (time: string) => new Date(`${time}+02:00`);
const until = (moment: Date | number) => vi.advanceTimersByTimeAsync(Number(moment) - Date.now());
const localTime = (moment: number) =>
  new Date(moment).toLocaleString('sv-SE', { timeZone: zone }).slice(0, 16);

async function logged(supplementId: string) {
  const rows = await store.all('supplement_log', { where: { ownerId, supplementId } });
  return rows.map(({ date, slot, status, revision }) => ({ date, slot, status, revision }));
}

// The first loading is slow on a busy machine; no test should run out of time for it.
beforeAll(async () => {
  await startApplication();
}, 60_000);

// The 1st of February 2026 is a Sunday.
beforeEach(async () => {
  vi.stubEnv('TZ', zone);
  localStorage.clear();
  store = await (stores[0] as (typeof stores)[number]).emptyStore();
  vi.useFakeTimers({ now: at('2026-02-01T06:00') });
  const { phone } = await startApplication();
  phone.permissions.set('notifications', 'granted');
});
afterEach(() => {
  vi.useRealTimers();
  vi.unstubAllEnvs();
});

test('over a year in which the clocks move twice, everything rings and is logged on its day', async () => {
  await take('morning', { times: ['08:00'] });
  await take('night', { times: ['02:30'] });
  await take('weekend', { times: ['20:15'], weekdays: [5, 6], frequency: 'weekly' });
  await take('month', { times: ['09:00'], monthDay: 31, frequency: 'monthly' });
  const { phone, plan, press } = await startApplication();

  const rings = new Map<string, string[]>();
  const end = at('2027-02-01T06:00').getTime();
  for (let month = ''; ; ) {
    // The application is opened once a month.
    const now = localTime(Date.now()).slice(0, 7);
    if (now !== month) await plan();
    month = now;
    const dueAt = phone.notifications.scheduled()[0]?.dueAt ?? end;
    if (dueAt >= end) break;
    await until(dueAt);
    for (const { id, body } of phone.notifications.entries()) {
      rings.set(body, [...(rings.get(body) ?? []), localTime(dueAt)]);
      await press(id.slice(16), 'taken');
    }
  }

  const days = rangeDays('2026-02-01', '2027-01-31');
  const each = (time: string, isDue = (_: string) => true) =>
    days.filter(isDue).map((day) => `${day} ${time}`);
  const table = [
    { name: 'morning', rings: each('08:00') },
    // On the 27th of March there is no 02:30; on the 25th of October 01:30 comes twice.
    {
      name: 'night',
      rings: each('02:30')
        .slice(1)
        .concat('2027-02-01 02:30')
        .map((ring) => (ring === '2026-03-27 02:30' ? '2026-03-27 03:30' : ring)),
    },
    { name: 'weekend', rings: each('20:15', (day) => dayOfWeek(day) > 4) },
    { name: 'month', rings: each('09:00', (day) => day.endsWith('-31')) },
  ];
  for (const { name, rings: expected } of table) {
    expect([name, rings.get(name)]).toEqual([name, expected]);
    expect((await logged(name)).map(({ date }) => date).sort()).toEqual(
      expected.map((ring) => ring.slice(0, 10)),
    );
  }
});

test('whoever only presses the buttons is reminded every day, also after an early dose', async () => {
  await take('insulin', { times: ['20:00'] });
  const { phone, plan, press } = await startApplication();
  const dose = { ownerId, supplementId: 'insulin', date: '2026-02-01', slot: 'reminder:20:00' };
  await logSupplement(store, { ...dose, status: 'taken' });
  await plan();
  for (const day of rangeDays('2026-02-02', '2026-03-31')) {
    await until(phone.notifications.scheduled()[0]?.dueAt ?? Number.NaN);
    expect(localTime(Date.now())).toBe(`${day} 20:00`);
    for (const { id } of phone.notifications.entries()) await press(id.slice(16), 'taken');
  }
});

describe('planning', () => {
  test('asks for each time and day once, and forgets what was removed', async () => {
    await take('iron', { times: ['08:00', '20:00'], weekdays: [0, 1] });
    const { plan, planned, shown, press } = await startApplication();
    expect(await plan()).toBe('scheduled');
    expect(planned()).toEqual(['iron-0800-0', 'iron-0800-1', 'iron-2000-0', 'iron-2000-1']);

    await until(at('2026-02-01T08:00'));
    await press('iron-0800-0', 'snooze');
    expect(shown()).toEqual([]);
    expect(planned()).toContain('snooze-iron-0800-2026-02-01');
    await take('iron', { times: ['20:00'] });
    await plan();
    expect(planned()).toEqual(['iron-2000-daily']);
  });

  test.each([
    { keeps: 'the permission is missing', status: 'no-permission' },
    { keeps: 'the phone is full', status: 'capacity-exceeded' },
  ])('a removed medicine falls silent also when $keeps', async ({ status }) => {
    await take('iron', { times: ['08:00'] });
    await take('zinc', { times: ['09:00'] });
    const { phone, plan, planned } = await startApplication();
    await plan();
    await deactivateSupplement(store, ownerId, 'iron');
    await take('zinc', { times: ['10:00'] });
    if (status === 'no-permission') phone.permissions.set('notifications', 'blocked');
    else {
      const { notifications } = await import('@/platform/notifications');
      for (let index = 0; index < 450; index += 1) {
        await notifications.schedule({
          id: `ovra-sleep-alarm-${index}`,
          content: { title: '', body: '', channelId: '', ringsInFront: true },
          trigger: { kind: 'daily', hour: 7, minute: 0 },
        });
      }
    }
    expect(await plan()).toBe(status);
    // The plan that stood before goes on for the rest.
    expect(planned().filter((id) => /iron|zinc/.test(id))).toEqual(['zinc-0900-daily']);
  });

  test('a dose that was taken before its hour rings from the next day on, a mistake the same day', async () => {
    await take('iron', { times: ['20:00'] });
    const { phone, plan } = await startApplication();
    const dose = { ownerId, supplementId: 'iron', date: '2026-02-01', slot: 'reminder:20:00' };
    for (const [status, rings] of [
      ['taken', '2026-02-02 20:00'],
      ['postponed', '2026-02-01 20:00'],
    ] as const) {
      await logSupplement(store, { ...dose, status });
      await plan();
      expect(localTime(phone.notifications.scheduled()[0]?.dueAt ?? 0)).toBe(rings);
    }
  });

  test('a monthly dose that was taken early does not ring', async () => {
    await take('b12', { times: ['08:00'], frequency: 'monthly', monthDay: 3 });
    const { plan, planned } = await startApplication();
    const slot = 'reminder:08:00';
    await logSupplement(store, {
      ownerId,
      supplementId: 'b12',
      date: '2026-02-03',
      slot,
      status: 'skipped',
    });
    await plan();
    expect(planned()).toEqual(['b12-0800-monthly-2026-03-03', 'b12-0800-monthly-2026-04-03']);
  });

  test('the next owner, and whoever switches reminders off, finds the phone silent', async () => {
    await take('iron', { times: ['08:00'] });
    const { plan, planned, shown, press, setSupplementReminderOwner } = await startApplication();
    await plan();
    await until(at('2026-02-01T08:00'));
    await setSupplementReminderOwner(ownerId);
    await setSupplementReminderOwner(null, undefined, 'omer');
    expect([planned(), shown()]).toEqual([['iron-0800-daily'], ['iron-0800-daily']]);

    expect(await plan(ownerId, false)).toBe('scheduled');
    expect([planned(), shown()]).toEqual([[], []]);

    await plan();
    await until(at('2026-02-02T08:00'));
    await store.upsert('app_meta', {
      key: SUPPLEMENT_REMINDER_OWNER_KEY,
      value: JSON.stringify({ ownerId: 'omer', timeZone: zone }),
      updatedAt: '',
    });
    await press('iron-0800-daily', 'taken');
    expect(await logged('iron')).toEqual([]);
    await setSupplementReminderOwner(null);
    expect([planned(), shown()]).toEqual([[], []]);
  });
});

describe('the buttons', () => {
  const evening = { date: '2026-02-01', slot: 'reminder:23:55', status: 'taken', revision: 1 };

  test('a dose that is put off over midnight, and again, stays on its day', async () => {
    await take('iron', { times: ['23:55'], weekdays: [0] });
    const { plan, shown, press, planned } = await startApplication();
    await plan();
    await until(at('2026-02-01T23:55'));
    await press('iron-2355-0', 'snooze');
    for (const time of ['00:05', '00:15']) {
      await until(at(`2026-02-02T${time}`));
      expect(shown()).toEqual(['snooze-iron-2355-2026-02-01']);
      const button = time === '00:05' ? 'snooze' : 'taken';
      await press('snooze-iron-2355-2026-02-01', button);
    }
    expect([shown(), planned()]).toEqual([[], ['iron-2355-0']]);
    expect(await logged('iron')).toEqual([evening]);
  });

  test('a press that is delivered twice is one dose, and one that comes too late is none', async () => {
    await take('iron', { times: ['23:55'], weekdays: [0] });
    const { plan, planned } = await startApplication();
    await plan();
    const { notifications } = await import('@/platform/notifications');
    const { processReminderPress } = await import('./reminder-actions');
    await until(at('2026-02-01T23:55'));
    const [entry] = await notifications.presented();
    if (!entry) throw new Error('Nothing rang');
    const answer = (actionId: string) => ({
      actionId,
      notificationId: entry.id,
      deliveredAt: entry.deliveredAt,
      data: entry.data,
    });
    const press = (button: string) => processReminderPress(answer(`ovra-supplement-${button}`));
    await Promise.all([press('taken'), press('taken'), press('snooze'), press('opened')]);
    expect(await logged('iron')).toEqual([evening]);
    expect(planned()).toEqual(['iron-2355-0']);

    await store.removeWhere('supplement_log', { ownerId });
    await take('iron', { times: ['22:00'], weekdays: [0] });
    await press('taken');
    expect(await logged('iron')).toEqual([]);
  });
});
