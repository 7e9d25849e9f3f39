import { describe, expect, test } from 'vitest';
import { EVERY_DAY } from '@/store/days';
import { sleepAlarmsKey } from '@/store/keys';
import { MemoryStore } from '@/store/memory-store';
import { beginAlarmDraft, commitAlarmDraft } from './alarm-draft';
import { nextAlarmForNight } from './next-alarm';
import {
  ALARM_WEEKDAYS,
  DEFAULT_SLEEP_ALARM,
  getSleepAlarms,
  type SleepAlarm,
  saveSleepAlarms,
} from './sleep-alarms';

const alarm = (id: string, changes: Partial<SleepAlarm> = {}): SleepAlarm => ({
  ...DEFAULT_SLEEP_ALARM,
  id,
  enabled: true,
  ...changes,
});

describe('the stored list', () => {
  const ten = Array.from({ length: 10 }, (_, index) => alarm(`a${index}`));
  test.each([
    { stored: undefined, read: [DEFAULT_SLEEP_ALARM] },
    { stored: '{"no": "list"}', read: [DEFAULT_SLEEP_ALARM] },
    { stored: '[{', read: [DEFAULT_SLEEP_ALARM] },
    { stored: [], read: [] },
    { stored: [{ ...ten[0], id: 'a.b' }, ...ten.slice(1)], read: ten.slice(1, 8) },
    {
      stored: [{ ...alarm('old'), enabled: 1, sound: 'waves', windowMinutes: 20 }],
      read: [alarm('old', { enabled: false })],
    },
    {
      stored: [{ ...alarm('days'), weekdays: [3, 3, 9, 1, '2'], fadeInSeconds: 200 }],
      read: [alarm('days', { weekdays: [1, 3] })],
    },
    {
      stored: [
        { ...alarm('never'), weekdays: [9] },
        { ...alarm('late'), wakeTime: '25:00' },
        'no alarm',
        alarm('early', { wakeTime: '6:05' }),
      ],
      read: [alarm('early', { wakeTime: '6:05' })],
    },
  ])('$stored reads as $read', async ({ stored, read }) => {
    const store = new MemoryStore();
    const value = typeof stored === 'string' ? stored : JSON.stringify(stored);
    if (value)
      await store.upsert('app_meta', { key: sleepAlarmsKey('dana'), value, updatedAt: '' });

    expect(await getSleepAlarms(store, 'dana')).toEqual(read);
  });

  test('keeps the last of several saves, for its owner alone', async () => {
    const store = new MemoryStore();
    await Promise.all([
      saveSleepAlarms(store, 'dana', [alarm('first')]),
      saveSleepAlarms(store, 'dana', ten),
      saveSleepAlarms(store, 'omer', []),
    ]);

    expect(await getSleepAlarms(store, 'dana')).toEqual(ten.slice(0, 8));
    expect(await getSleepAlarms(store, 'omer')).toEqual([]);
  });
});

describe('the alarm of a night', () => {
  const workdays = alarm('workdays', { weekdays: ALARM_WEEKDAYS });

  // The 8th of February 2026 is a Sunday.
  test.each([
    { now: '2026-02-08T23:00', alarms: [workdays], rings: 'workdays' },
    { now: '2026-02-13T23:00', alarms: [workdays], rings: undefined },
    { now: '2026-02-08T15:00', alarms: [workdays], rings: 'workdays' },
    { now: '2026-02-08T14:59', alarms: [workdays], rings: undefined },
    { now: '2026-02-09T07:00', alarms: [workdays], rings: undefined },
    { now: '2026-02-08T23:00', alarms: [{ ...workdays, enabled: false }], rings: undefined },
    {
      now: '2026-02-08T23:00',
      alarms: [workdays, alarm('early', { wakeTime: '06:00' }), alarm('as early')],
      rings: 'early',
    },
    { now: '2026-02-08T23:00', alarms: [alarm('one'), alarm('other')], rings: 'one' },
  ])('is $rings at $now', ({ now, alarms, rings }) => {
    const chosen = nextAlarmForNight(alarms, Date.parse(`${now}+02:00`));
    expect(chosen?.id).toBe(rings);
  });
});

describe('a draft', () => {
  const saved = [alarm('one'), alarm('two')];
  const full = Array.from({ length: 8 }, (_, index) => alarm(`a${index}`));
  const edited = (id: string, changes: object, isNew = false) => {
    const draft = beginAlarmDraft('dana', alarm(id), isNew);
    Object.assign(draft.alarm, changes);
    return draft;
  };

  test.each([
    { what: 'changes its alarm', draft: edited('one', { weekdays: [4, 1, 4] }), days: [1, 4] },
    { what: 'adds its alarm', draft: edited('three', {}, true), days: EVERY_DAY },
    { what: 'is the ninth', list: full, draft: edited('three', {}, true) },
    { what: 'is new and known', draft: edited('one', {}, true) },
    { what: 'was deleted meanwhile', draft: edited('three', {}) },
    { what: 'belongs to another owner', draft: { ...edited('one', {}), ownerId: 'omer' } },
    { what: 'has no day', draft: edited('one', { weekdays: [] }) },
    { what: 'has an eighth day', draft: edited('one', { weekdays: [1, 7] }) },
    { what: 'has no time', draft: edited('one', { wakeTime: '7:5' }) },
    { what: 'has an old sound', draft: edited('one', { sound: 'orbit' }) },
    { what: 'has another window', draft: edited('one', { windowMinutes: 20 }) },
  ])('that $what', ({ list = saved, draft, days }) => {
    const committed = commitAlarmDraft(list, draft, 'dana');
    expect(committed?.find(({ id }) => id === draft.alarm.id)?.weekdays).toEqual(days);
    expect(saved[0]?.weekdays).toEqual(EVERY_DAY);
  });
});
