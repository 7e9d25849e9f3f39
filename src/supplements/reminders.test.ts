// @vitest-environment jsdom
import { afterEach, beforeAll, beforeEach, describe, expect, test, vi } from 'vitest';
import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';
import { weekdays } from '@/i18n/he/language';
import { addDays, dayOfWeek, rangeDays } from '@/store/days';
import { SUPPLEMENT_REMINDER_OWNER_KEY } from '@/store/keys';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import { changeRecord } from '@/store/records';
import { DEFAULT_SETTINGS, storedSettings } from '@/store/settings';
import { logSupplement } from '@/store/supplement-logs';
import { deactivateSupplement, updateSupplement } from '@/store/supplements';
import { randomFrom } from '@/testing/random-from';
import { emptyStore, type TestStore } from '@/testing/stores';
import { isSettled } from './doses';
import type { SupplementReminder } from './reminder-rules';
import { readRoutine } from './routine/read-routine';
import type { DoseStatus } from './routine/use-routine';
import { supplementReminderChange } from './supplement-reminders';

const { reminderOfDay, reminderTitle } = he.supplements;
const zone = 'Asia/Jerusalem';
const ownerId = 'dana';
let store: TestStore;
vi.mock('@/store/get-store', () => ({ getStore: async () => store }));

/** Loads all modules again, as after a restart of the process. The state of the phone stays. */
async function startApplication() {
  vi.resetModules();
  const { setSupplementReminderOwner } = await import('./reminder-owner');
  const { syncSupplementReminderNotifications } = await import('./reminder-schedule');
  await import('./reminder-task');
  const phone = window.pretendPhone ?? expect.fail('The page has no pretend phone');
  phone.application.leave();
  const plan = async (owner = ownerId, isOn = true, timeZone = zone) => {
    await setSupplementReminderOwner(owner);
    return syncSupplementReminderNotifications(store, owner, timeZone, isOn);
  };
  /** What still rings, the next first: "2026-02-01 08:00 iron". */
  const upcoming = (count: number) =>
    phone.notifications
      .scheduled()
      .slice(0, count)
      .map(({ id, dueAt }) => `${localTime(dueAt)} ${medicineIn(id)}`);
  const shown = () => phone.notifications.entries().map(({ id }) => medicineIn(id));
  async function press(medicine: string, button: 'taken' | 'snooze') {
    const entry = phone.notifications.entries().find(({ id }) => medicineIn(id) === medicine);
    await phone.notifications.press(entry?.id ?? '', `ovra-supplement-${button}`);
  }
  return { phone, plan, upcoming, shown, press, setSupplementReminderOwner };
}

const medicineIn = (id: string) => id.replace(/^ovra-supplement-(snooze-)?(\w+).*$/, '$2');

const everyDay = { enabled: true, weekdays: [0, 1, 2, 3, 4, 5, 6], times: ['08:00'] };

/** An item of the routine, whose id is its name. */
async function take(name: string, plan: Partial<SupplementReminder>) {
  await store.upsert('supplement', { id: name, ownerId, name, timingKey: 'daily', active: 1 });
  const reminder = { ...everyDay, ...plan, supplementId: name };
  await withWorkoutOwnerLock(store, ownerId, async (store) =>
    store.change([await supplementReminderChange(store, ownerId, reminder)]),
  );
}

const log = (supplementId: string, date: string, time: string, status: DoseStatus) =>
  logSupplement(store, { ownerId, supplementId, date, slot: `reminder:${time}`, status });

const at = (time: string) => new Date(`${time}+02:00`);
const until = (moment: Date | number) => vi.advanceTimersByTimeAsync(Number(moment) - Date.now());
const localTime = (moment: number) =>
  new Date(moment).toLocaleString('sv-SE', { timeZone: zone }).slice(0, 16);

async function logged(supplementId: string) {
  const rows = await store.all('supplement_log', { where: { ownerId, supplementId } });
  return rows.map(({ date, slot, status, revision }) => ({ date, slot, status, revision }));
}

// The first import is slow on a busy machine, and would count towards the first test's time limit.
beforeAll(async () => {
  await startApplication();
}, 60_000);

// The 1st of February 2026 is a Sunday.
beforeEach(async () => {
  store = await emptyStore();
  vi.useFakeTimers({ now: at('2026-02-01T06:00') });
  const { phone } = await startApplication();
  phone.permissions.set('notifications', 'granted');
});
afterEach(() => {
  vi.unstubAllEnvs();
});

// On the 27th of March there is no 02:30; on the 25th of October 01:30 comes twice.
test.each([
  { from: '2026-03-24', to: '2026-04-02', skipped: '2026-03-27 03:30' },
  { from: '2026-10-22', to: '2026-11-01' },
])('rings and logs on the right day when the clocks change after $from', async (span) => {
  const { from, to, skipped } = span;
  vi.setSystemTime(at(`${from}T01:00`));
  await take('morning', { times: ['08:00'] });
  await take('night', { times: ['02:30'] });
  await take('weekend', { times: ['20:15'], weekdays: [5, 6], frequency: 'weekly' });
  await take('month', { times: ['09:00'], monthDay: 31, frequency: 'monthly' });
  const { phone, plan, press } = await startApplication();
  await plan();

  const rings: string[] = [];
  for (;;) {
    const [next] = phone.notifications.scheduled();
    if (!next || localTime(next.dueAt) > `${to} 23:59`) break;
    await until(next.dueAt);
    rings.push(`${localTime(next.dueAt)} ${medicineIn(next.id)}`);
    await press(medicineIn(next.id), 'taken');
  }
  const days = rangeDays(from, to);
  const each = (name: string, time: string, isDue = (_: string) => true) =>
    days.filter(isDue).map((day) => `${day} ${time} ${name}`);
  const expected = [
    ...each('morning', '08:00'),
    ...each('night', '02:30').map((ring) =>
      ring.slice(0, 10) === skipped?.slice(0, 10) ? `${skipped} night` : ring,
    ),
    ...each('weekend', '20:15', (day) => dayOfWeek(day) > 4),
    ...each('month', '09:00', (day) => day.endsWith('-31')),
  ].sort();
  expect(rings).toEqual(expected);
  const doses = await Promise.all(
    ['morning', 'night', 'weekend', 'month'].map(async (name) =>
      (await logged(name)).map(({ date }) => `${date} ${name}`),
    ),
  );
  const withoutTimes = expected.map((ring) => ring.replace(/ \S+/, ''));
  expect(doses.flat().sort()).toEqual(withoutTimes.sort());
});

test('rings every day while the application stays closed, also after a dose taken early', async () => {
  await take('insulin', { times: ['20:00'] });
  const { phone, plan, press } = await startApplication();
  await log('insulin', '2026-02-01', '20:00', 'taken');
  await plan();
  for (const day of rangeDays('2026-02-02', '2026-03-15')) {
    await until(phone.notifications.scheduled()[0]?.dueAt ?? Number.NaN);
    expect(localTime(Date.now())).toBe(`${day} 20:00`);
    await press('insulin', 'taken');
  }
});

/** What today's page offers, and a press on it. */
const openOnPage = async () => {
  const { shownDoses } = await readRoutine(
    store,
    ownerId,
    localTime(Date.now()).slice(0, 10),
    zone,
  );
  return shownDoses.filter(({ log }) => !isSettled(log));
};
async function tickOnPage(time: string, status: DoseStatus = 'taken') {
  const dose =
    (await openOnPage()).find((dose) => dose.time === time) ?? expect.fail('Not offered');
  await log(dose.item.id, dose.date, time, status);
}

test('an evening dose that is logged after midnight rings again, and is no longer in the tray', async () => {
  await take('sleeping', { times: ['08:00', '23:30'] });
  const { plan, upcoming, shown, press } = await startApplication();
  await plan();
  await until(at('2026-02-01T08:00'));
  await press('sleeping', 'taken');
  for (const day of ['2026-02-02', '2026-02-03']) {
    await until(at(`${day}T00:10`));
    expect(shown()).toEqual(['sleeping']);
    await tickOnPage('23:30');
    await plan();
    expect(shown()).toEqual([]);
    expect(upcoming(2)).toEqual([`${day} 08:00 sleeping`, `${day} 23:30 sleeping`]);
    await until(at(`${day}T08:00`));
    await press('sleeping', 'taken');
  }
  await until(at('2026-02-03T23:30'));
  await press('sleeping', 'taken');
  await plan();
  expect(upcoming(2)).toEqual(['2026-02-04 08:00 sleeping', '2026-02-04 23:30 sleeping']);
});

test('over many evenings a dose rings once at its time, and the page offers it until it is logged', async () => {
  const chance = randomFrom(1);
  const oneOf = <Choice>(...choices: Choice[]) =>
    choices[Math.floor(chance() * choices.length)] as Choice;
  const { plan, upcoming, shown, press } = await startApplication();
  const offered = async () => (await openOnPage()).map(({ time }) => time);
  for (const day of rangeDays('2026-02-01', '2026-03-20')) {
    const nextDay = addDays(day, 1);
    await until(at(`${day}T12:00`));
    const time = oneOf('18:00', '21:00', '22:00', '23:30', '23:50');
    await take('sleeping', { times: [time] });
    await plan();
    expect([upcoming(1), await offered()]).toEqual([[`${day} ${time} sleeping`], [time]]);
    await until(at(`${day}T${time}`));
    expect([shown(), await offered()]).toEqual([['sleeping'], [time]]);

    const answer = oneOf('in the tray', 'on the page', 'after midnight', 'in the morning', 'never');
    if (answer === 'never') continue;
    if (answer === 'in the tray') await press('sleeping', 'taken');
    else {
      if (answer === 'after midnight') await until(at(`${nextDay}T00:10`));
      if (answer === 'in the morning') await until(at(`${nextDay}T05:50`));
      await tickOnPage(time, oneOf('taken', 'skipped'));
      await plan();
    }
    expect([shown(), await offered()]).toEqual([[], []]);
    expect(upcoming(1)).toEqual([`${nextDay} ${time} sleeping`]);
  }
});

// The screen allows twelve medicines with three times each.
test.each([
  { count: 12, to: '2026-02-12' },
  { count: 1, to: '2026-07-31' },
])('$count medicines ring once at each time until $to, except doses taken early', async (row) => {
  const medicines = Array.from({ length: row.count }, (_, index) => `m${index}`);
  const { phone, plan } = await startApplication();
  const moved = '2026-02-03';
  const takenAhead = '2026-02-05';
  for (const day of rangeDays('2026-02-01', row.to)) {
    // Within an hour the phone rings for everything that was due since yesterday.
    vi.setSystemTime(new Date(`${day}T05:00`));
    await until(new Date(`${day}T06:00`));
    const times = day < moved ? ['08:00', '13:00', '20:00'] : ['09:00', '14:00', '21:00'];
    // On all other days the application stays closed and no reminder is answered.
    if (['2026-02-01', moved, takenAhead].includes(day)) {
      for (const name of medicines) {
        await take(name, { times });
        for (const time of day === takenAhead ? times : []) await log(name, day, time, 'taken');
      }
      expect(await plan()).toBe('scheduled');
    }
    const midnight = new Date(`${day}T24:00`).getTime();
    const rings = phone.notifications
      .scheduled()
      .filter(({ dueAt }) => dueAt < midnight)
      .map(({ id, dueAt }) => `${localTime(dueAt)} ${medicineIn(id)}`);
    const planned = medicines.flatMap((name) => times.map((time) => `${day} ${time} ${name}`));
    expect(rings.sort()).toEqual(day === takenAhead ? [] : planned.sort());
  }
});

// Only the buttons of the notifications are used: the application stays closed during the journey.
test.each(['America/Los_Angeles', 'America/New_York', 'Asia/Tokyo', 'Pacific/Auckland'])(
  'after a flight to %s no dose rings twice, and none is missed',
  async (there) => {
    await take('morning', { times: ['08:00'] });
    await take('evening', { times: ['20:00'] });
    let { phone, plan, press } = await startApplication();
    await plan();
    const takeUntil = async (end: Date) => {
      for (;;) {
        const [next] = phone.notifications.scheduled();
        if (!next || next.dueAt > end.getTime()) break;
        await until(next.dueAt);
        rings.push(medicineIn(next.id));
        await press(medicineIn(next.id), 'taken');
      }
      await until(end);
    };
    const rings: string[] = [];
    await takeUntil(at('2026-02-03T21:00'));
    vi.stubEnv('TZ', there);
    ({ phone, press } = await startApplication());
    await takeUntil(at('2026-02-07T12:00'));

    const doses = [await logged('morning'), await logged('evening')];
    expect(doses.flat()).toHaveLength(rings.length);
    for (const dates of doses.map((logs) => logs.map(({ date }) => date).sort())) {
      expect(dates).toEqual(rangeDays('2026-02-01', dates.at(-1) ?? ''));
      expect(dates.length).toBeGreaterThan(5);
    }
  },
);

test('a dose whose time is skipped by a flight still rings, also when it is planned twice', async () => {
  await take('daily', { times: ['23:00'] });
  await take('month', { times: ['23:00'], frequency: 'monthly', monthDay: 1 });
  await (await startApplication()).plan();
  await until(at('2026-02-01T22:30'));
  // It is half past midnight in Dubai.
  vi.stubEnv('TZ', 'Asia/Dubai');
  const { plan, upcoming, press } = await startApplication();
  await plan(ownerId, true, 'Asia/Dubai');
  await plan(ownerId, true, 'Asia/Dubai');
  expect(upcoming(2).sort()).toEqual(['2026-02-01 23:00 daily', '2026-02-01 23:00 month']);
  await until(at('2026-02-01T23:00'));
  for (const medicine of ['daily', 'month']) {
    await press(medicine, 'taken');
    expect(await logged(medicine)).toMatchObject([{ date: '2026-02-01', status: 'taken' }]);
  }
  expect(upcoming(1)).toEqual(['2026-02-02 21:00 daily']);
});

describe('planning', () => {
  test('schedules each time and day once, and cancels removed times and snoozes', async () => {
    await take('iron', { times: ['08:00', '20:00'], weekdays: [0, 1] });
    const { plan, upcoming, shown, press } = await startApplication();
    expect(await plan()).toBe('scheduled');
    const monday = ['2026-02-02 08:00 iron', '2026-02-02 20:00 iron'];
    expect(upcoming(5)).toEqual(['2026-02-01 08:00 iron', '2026-02-01 20:00 iron', ...monday]);

    await until(at('2026-02-01T08:00'));
    await press('iron', 'snooze');
    expect(shown()).toEqual([]);
    expect(upcoming(2)).toEqual(['2026-02-01 08:10 iron', '2026-02-01 20:00 iron']);
    await take('iron', { times: ['20:00'] });
    await plan();
    expect(upcoming(2)).toEqual(['2026-02-01 20:00 iron']);
  });

  test.each([
    { keeps: 'the permission is missing', status: 'no-permission' },
    { keeps: 'the phone has no room for more', status: 'capacity-exceeded' },
  ])('cancels the reminders of a removed medicine even if $keeps', async ({ status }) => {
    await take('iron', { times: ['08:00'] });
    await take('zinc', { times: ['09:00'] });
    const { phone, plan, upcoming } = await startApplication();
    await plan();
    await deactivateSupplement(store, ownerId, 'iron');
    await take('zinc', { times: ['10:00', '11:00', '12:00'] });
    if (status === 'no-permission') phone.permissions.set('notifications', 'blocked');
    else {
      const { notifications } = await import('@/platform/notifications');
      for (let index = 0; index < 450; index += 1) {
        await notifications.schedule({
          id: `ovra-sleep-alarm-${index}`,
          content: { title: '', body: '', channelId: '' },
          trigger: { kind: 'daily', hour: 7, minute: 0 },
        });
      }
    }
    expect(await plan()).toBe(status);
    // The previous plan stays for the other medicine.
    const rings = upcoming(600).filter((ring) => !ring.includes('sleep-alarm'));
    expect(rings).toEqual(['2026-02-01 09:00 zinc']);
  });

  test('a dose that is logged early rings from the next day on, and today again if corrected', async () => {
    await take('iron', { times: ['20:00'] });
    const { phone, plan } = await startApplication();
    for (const [status, rings] of [
      ['taken', '2026-02-02 20:00'],
      ['postponed', '2026-02-01 20:00'],
    ] as const) {
      await log('iron', '2026-02-01', '20:00', status);
      await plan();
      expect(localTime(phone.notifications.scheduled()[0]?.dueAt ?? 0)).toBe(rings);
    }
  });

  test('each open dose has its own notification, which stays until it is logged', async () => {
    await take('iron', { times: ['08:00', '20:00'] });
    await take('zinc', { times: ['08:00'], weekdays: [0, 1], frequency: 'weekly' });
    const { phone, plan } = await startApplication();
    await plan();
    await until(at('2026-02-02T09:00'));
    await log('iron', '2026-02-02', '08:00', 'taken');
    await plan();
    const titles = phone.notifications.entries().map(({ title, body }) => `${body}: ${title}`);
    expect(titles.sort()).toEqual([
      `iron: ${reminderTitle} · 20:00`,
      `zinc: ${reminderTitle} · ${fill(reminderOfDay, { day: weekdays[0] ?? '', time: '08:00' })}`,
      `zinc: ${reminderTitle} · ${fill(reminderOfDay, { day: weekdays[1] ?? '', time: '08:00' })}`,
    ]);
  });

  test.each([
    { time: '08:00', dose: 'is open', isTaken: false, rings: ['iron'] },
    { time: '08:00', dose: 'was taken', isTaken: true, rings: [] },
    { time: '23:58', dose: 'is open', isTaken: false, rings: ['iron'] },
  ])('a phone that is late rings for $rings if the dose of $time $dose', async (row) => {
    const { time, isTaken, rings } = row;
    await take('iron', { times: [time] });
    const { plan, shown } = await startApplication();
    await plan();
    // The clock moves on without the timers, so that nothing has rung yet.
    const hour = at(`2026-02-01T${time}`).getTime();
    vi.setSystemTime(hour + 5 * 60_000);
    if (isTaken) await log('iron', '2026-02-01', time, 'taken');
    await plan();
    await until(hour + 7_200_000);
    expect(shown()).toEqual(rings);
  });

  test('a press counts whichever screen the open application shows', async () => {
    await take('iron', { times: ['08:00'] });
    const { phone, plan, press } = await startApplication();
    await plan();
    await until(at('2026-02-01T08:00'));
    phone.application.open();
    await press('iron', 'taken');
    await vi.waitFor(async () =>
      expect(await logged('iron')).toMatchObject([{ date: '2026-02-01', status: 'taken' }]),
    );
  });

  test('an open dose rings the next day although "force stop" has removed the alarms', async () => {
    await take('iron', { times: ['08:00'] });
    const { phone, plan } = await startApplication();
    phone.permissions.set('exact-alarms', 'granted');
    await plan();
    await until(at('2026-02-01T08:20'));
    // Android still lists the notifications whose alarms it has removed.
    const key = 'pretend-phone.notifications';
    const state = JSON.parse(localStorage.getItem(key) ?? '');
    const scheduled = state.scheduled.map((entry: object) => ({ ...entry, dueAt: 9e12 }));
    localStorage.setItem(key, JSON.stringify({ ...state, scheduled, presented: [] }));
    const next = await startApplication();
    await next.plan();
    expect(next.upcoming(1)).toEqual(['2026-02-02 08:00 iron']);
  });

  test('a monthly dose that was taken early does not ring', async () => {
    await take('b12', { times: ['08:00'], frequency: 'monthly', monthDay: 3 });
    const { plan, upcoming } = await startApplication();
    await log('b12', '2026-02-03', '08:00', 'skipped');
    await plan();
    expect(upcoming(9)).toEqual(['2026-03-03 08:00 b12', '2026-04-03 08:00 b12']);
  });

  test('removes all reminders when they are switched off or the owner changes', async () => {
    await take('iron', { times: ['08:00'] });
    const { plan, upcoming, shown, press, setSupplementReminderOwner } = await startApplication();
    await plan();
    await until(at('2026-02-01T08:00'));
    await setSupplementReminderOwner(ownerId);
    await setSupplementReminderOwner(null, 'omer');
    expect([upcoming(1), shown()]).toEqual([['2026-02-02 08:00 iron'], ['iron']]);

    expect(await plan(ownerId, false)).toBe('scheduled');
    expect([upcoming(1), shown()]).toEqual([[], []]);

    await plan();
    await until(at('2026-02-02T08:00'));
    await store.upsert('app_meta', {
      key: SUPPLEMENT_REMINDER_OWNER_KEY,
      value: JSON.stringify({ ownerId: 'omer' }),
      updatedAt: '',
    });
    await press('iron', 'taken');
    expect([await logged('iron'), shown()]).toEqual([[], []]);
    await setSupplementReminderOwner(null);
    expect([upcoming(1), shown()]).toEqual([[], []]);
  });
});

/** The state that an earlier release left on Sunday, with a reminder for each day at 08:00. */
async function planAsBefore(minutesLate: number) {
  await store.upsert('app_meta', {
    key: SUPPLEMENT_REMINDER_OWNER_KEY,
    value: JSON.stringify({ ownerId }),
    updatedAt: '',
  });
  const entry = (day: string, repeats: object | null) => {
    const hour = at(`${day}T08:00`);
    const occurrence = repeats ? {} : { occurrenceAt: hour.getTime(), date: day };
    return {
      id: `ovra-supplement-iron-0800-${repeats ? hour.getDay() : `monthly-${day}`}`,
      content: {
        title: 'תזכורת נטילה',
        body: 'iron',
        channelId: 'ovra-supplements',
        ringsInFront: true,
        categoryId: 'ovra_supplement_actions',
        data: {
          ovraAction: 'supplement-reminder',
          ownerId,
          supplementId: 'iron',
          time: '08:00',
          text: 'iron · with water',
          ...occurrence,
        },
      },
      dueAt: hour.getTime() + minutesLate * 60_000,
      repeats,
    };
  };
  const others = rangeDays('2026-02-03', '2026-02-07');
  const scheduled = [
    ...['2026-02-01', '2026-02-02', '2026-02-08', '2026-02-09'].map((day) => entry(day, null)),
    ...others.map((day) => entry(day, { hour: 8, minute: 0, weekday: dayOfWeek(day) + 1 })),
  ];
  const buttons = ['taken', 'snooze'].map((name) => ({
    id: `ovra-supplement-${name}`,
    title: name,
    opensApp: false,
  }));
  const categories = { ovra_supplement_actions: buttons };
  const phone = { scheduled, presented: [], channels: [], categories };
  localStorage.setItem('pretend-phone.notifications', JSON.stringify(phone));
}

describe('what was planned before an update', () => {
  test.each([
    { opened: '2026-02-01T07:00:00', minutesLate: 0 },
    { opened: '2026-02-01T07:59:30', minutesLate: 0 },
    { opened: '2026-02-01T08:05:00', minutesLate: 20 },
    { opened: '2026-02-03T07:59:30', minutesLate: 0 },
    { opened: '2026-02-03T08:05:00', minutesLate: 20 },
    { opened: '2026-02-03T12:00:00', minutesLate: 0 },
  ])('rings once a day when opened at $opened, $minutesLate minutes late', async (row) => {
    await take('iron', {});
    await planAsBefore(row.minutesLate);
    const { phone, plan } = await startApplication();
    const days: string[] = [];
    async function ringUntil(end: Date) {
      for (;;) {
        const [next] = phone.notifications.scheduled();
        if (!next || next.dueAt > end.getTime()) break;
        const together = phone.notifications
          .scheduled()
          .filter(({ dueAt }) => dueAt === next.dueAt);
        days.push(...together.map(({ dueAt }) => localTime(dueAt).slice(0, 10)));
        await until(next.dueAt);
      }
      await until(end);
    }
    await ringUntil(at(row.opened));
    expect(await plan()).toBe('scheduled');
    await ringUntil(at('2026-02-20T12:00'));
    expect(days).toEqual(rangeDays('2026-02-01', '2026-02-20'));
  });

  test('can be snoozed and taken, and rings again the next day', async () => {
    await take('iron', {});
    await planAsBefore(0);
    const { press, upcoming } = await startApplication();
    await until(at('2026-02-01T08:00'));
    await press('iron', 'snooze');
    expect(upcoming(2)).toEqual(['2026-02-01 08:10 iron', '2026-02-02 08:00 iron']);
    await until(at('2026-02-01T08:10'));
    await press('iron', 'taken');
    expect(await logged('iron')).toMatchObject([{ date: '2026-02-01', status: 'taken' }]);
    expect(upcoming(2)).toEqual(['2026-02-02 08:00 iron']);
  });
});

test('a medicine that is renamed just after its reminder rang rings by its new name', async () => {
  await take('iron', {});
  const { phone, plan } = await startApplication();
  await plan();
  await until(at('2026-02-01T08:10'));
  await updateSupplement(store, ownerId, 'iron', { name: 'magnesium', timingKey: 'daily' });
  await plan();
  await until(at('2026-02-02T08:00'));
  expect(phone.notifications.entries().map(({ body }) => body)).toEqual(['magnesium']);
});

test('a tap on a reminder or a snoozed one leaves it in the tray', async () => {
  await take('iron', { times: ['08:00'] });
  const { phone, plan, shown, press } = await startApplication();
  await plan();
  for (const time of ['08:00', '08:10']) {
    await until(at(`2026-02-01T${time}`));
    await phone.notifications.press(phone.notifications.entries()[0]?.id ?? '');
    expect(shown()).toEqual(['iron']);
    await press('iron', 'snooze');
  }
});

describe('the buttons', () => {
  const evening = { date: '2026-02-01', slot: 'reminder:23:55', status: 'taken', revision: 1 };

  test('a dose that is snoozed past midnight is logged for its own day', async () => {
    await take('iron', { times: ['23:55'], weekdays: [0] });
    const { plan, shown, press, upcoming } = await startApplication();
    await plan();
    await until(at('2026-02-01T23:55'));
    await press('iron', 'snooze');
    for (const time of ['00:05', '00:15']) {
      await until(at(`2026-02-02T${time}`));
      expect(shown()).toEqual(['iron']);
      const button = time === '00:05' ? 'snooze' : 'taken';
      await press('iron', button);
    }
    expect([shown(), upcoming(1)]).toEqual([[], ['2026-02-08 23:55 iron']]);
    expect(await logged('iron')).toEqual([evening]);
  });

  test('a press after reminders were switched off logs the dose and plans nothing', async () => {
    await take('iron', { times: ['08:00'] });
    const { plan, press, upcoming } = await startApplication();
    await plan();
    await until(at('2026-02-01T08:00'));
    const notifications = { ...DEFAULT_SETTINGS.notifications, supplements: false };
    await changeRecord(store, storedSettings, () => ({ notifications }));
    await press('iron', 'taken');
    expect(await logged('iron')).toHaveLength(1);
    expect(upcoming(1)).toEqual([]);
  });

  test('a press plans the next reminder if only another account has switched reminders off', async () => {
    await take('iron', { times: ['08:00'] });
    const { plan, press, upcoming } = await startApplication();
    await plan();
    await until(at('2026-02-01T08:00'));
    const { notifications } = DEFAULT_SETTINGS;
    await changeRecord(store, storedSettings, () => ({
      chosenBy: 'omer',
      notifications: { ...notifications, supplements: false },
      choicesByOwner: { [ownerId]: { hideNumbers: false, notifications } },
    }));
    await press('iron', 'taken');
    expect(upcoming(1)).toEqual(['2026-02-02 08:00 iron']);
  });

  test('logs a press that is delivered twice once, and ignores one for a time no longer planned', async () => {
    await take('iron', { times: ['23:55'], weekdays: [0] });
    const { plan, upcoming } = await startApplication();
    await plan();
    const { notifications } = await import('@/platform/notifications');
    const { runSupplementReminderTask } = await import('./reminder-actions');
    await until(at('2026-02-01T23:55'));
    const [entry] = await notifications.presented();
    if (!entry) throw new Error('Nothing rang');
    const answer = (actionId: string) => ({
      actionId,
      notificationId: entry.id,
      deliveredAt: entry.deliveredAt,
      data: entry.data,
    });
    const press = (button: string) =>
      runSupplementReminderTask(answer(`ovra-supplement-${button}`));
    const presses = [press('taken'), press('taken'), press('snooze'), press('opened')];
    expect(await Promise.all(presses)).toEqual([
      'taken',
      'already-taken',
      'already-taken',
      'ignored',
    ]);
    expect(await logged('iron')).toEqual([evening]);
    expect(upcoming(1)).toEqual(['2026-02-08 23:55 iron']);

    await store.removeWhere('supplement_log', { ownerId });
    await take('iron', { times: ['22:00'], weekdays: [0] });
    expect(await press('taken')).toBe('ignored');
    expect(await logged('iron')).toEqual([]);
  });
});
