// @vitest-environment jsdom
import { act, render } from '@testing-library/react';
import { afterEach, expect, test, vi } from 'vitest';
import { deliverDue } from '@/platform/pretend-phone/notifications/delivery';
import { MINUTE_MS } from '@/platform/time-units';
import { useRecordVersion } from '@/screen/use-record-version';
import { MemoryStore } from '@/store/memory-store';
import { DEFAULT_SETTINGS } from '@/store/settings';
import { TestApp } from '@/testing/app';
import { endNightSimulation, startNightSimulation } from '@/testing/night-simulation';
import { phone } from '@/testing/phone';
import { useAlarmDelivery } from '../alarm/screen/use-alarm-delivery';
import { type AlarmList, useAlarmList } from '../alarm/screen/use-alarm-list';
import { DEFAULT_SLEEP_ALARM, type SleepAlarm, saveSleepAlarms } from '../alarm/sleep-alarms';
import { useWakeAlarms } from '../alarm/use-wake-alarms';
import { type TonightState, useTonight } from './use-tonight';

const ownerId = 'owner-1';
let store: MemoryStore;
vi.mock('@/store/get-store', () => ({ getStore: async () => store }));

const work: SleepAlarm = { ...DEFAULT_SLEEP_ALARM, id: 'work', enabled: true };
/** Rings on Fridays alone. */
const other: SleepAlarm = { ...work, id: 'other', weekdays: [5] };

let tonight: TonightState;
let list: AlarmList;
const { signal } = new AbortController();

function List() {
  list = useAlarmList(useAlarmDelivery().plan);
  return null;
}

function Application() {
  const { version } = useRecordVersion(ownerId);
  const scope = {
    ...{ store, ownerId, signal, version, isDemo: false, isEnabled: true, stepsTarget: 8000 },
    ...{ timeZone: 'Asia/Jerusalem', today: '2026-02-02' as const, settings: DEFAULT_SETTINGS },
    updateSettings: async () => undefined,
  };
  tonight = useTonight(scope);
  useWakeAlarms(scope);
  return (
    <TestApp app={{ store, tonight }}>
      <List />
    </TestApp>
  );
}

const wait = (ms: number) => act(() => vi.advanceTimersByTimeAsync(ms));
async function press(work: () => unknown) {
  await act(async () => void work());
  await wait(500);
}
const at = (time: string) => new Date(`2026-02-02T${time}+02:00`);
const clock = () => new Date().toTimeString().slice(0, 5);

const change = (patch: Partial<SleepAlarm>) => () => {
  const changed = (list.alarms ?? []).map((alarm) =>
    alarm.id === work.id ? { ...alarm, ...patch } : alarm,
  );
  return list.save(changed, work.id);
};
const moveTo = (wakeTime: string) => change({ wakeTime });
const changeDays = change({ weekdays: [0, 1, 2, 3, 4] });

/** On the notification, if one is there. */
const answer = (button: string) => () => {
  const [shown] = phone().notifications.entries();
  return shown && phone().notifications.press(shown.id, `ovra-sleep-${button}`);
};
const snooze = answer('snooze');
const turnOff = answer('dismiss');

type Morning = {
  when: string;
  /** With the moments at which somebody moves in bed. */
  measured?: string[];
  does: Record<string, () => unknown>;
  rings: string[];
};

/** The times at which an alarm begins to ring until 09:00. */
async function live({ measured, does }: Morning) {
  startNightSimulation('2026-02-01T23:00:00+02:00');
  phone().permissions.set('notifications', 'granted');
  phone().equipment.install('accelerometer');
  store = new MemoryStore();
  await store.init();
  await saveSleepAlarms(store, ownerId, [other, work]);
  render(<Application />);
  await wait(500);
  if (measured) await press(tonight.start);
  for (const time of ['03:00', '04:00', ...(measured ?? [])]) {
    phone().motion.turn({ at: at(time).getTime(), seconds: 40, strength: 0.2 });
  }
  vi.setSystemTime(at('06:29'));
  deliverDue();

  const rings: string[] = [];
  let isPlaying = false;
  while (Date.now() < at('09:00').getTime()) {
    await wait(MINUTE_MS - (Date.now() % MINUTE_MS) + 10_000);
    const step = does[clock()];
    if (step) await press(step);
    const wasRinging = isPlaying;
    await wait(30_000);
    isPlaying = phone().alarmSound.ringing() !== null;
    if (isPlaying && !wasRinging) rings.push(clock());
  }
  return rings;
}

afterEach(endNightSimulation);

const afterSeven: Morning[] = [
  {
    when: 'it is moved while it rings',
    does: { '07:01': moveTo('07:30'), '07:02': turnOff, '07:31': turnOff },
    rings: ['07:00', '07:30'],
  },
  {
    when: 'it is set for later just as it begins to ring',
    // Before the application has noticed the ring.
    does: { '07:00': moveTo('08:20'), '07:02': turnOff, '08:21': turnOff },
    rings: ['07:00', '08:20'],
  },
  {
    when: 'it is moved during its snooze',
    does: { '07:01': snooze, '07:05': moveTo('07:30'), '07:12': turnOff, '07:31': turnOff },
    rings: ['07:00', '07:30'],
  },
  {
    when: 'it is set for later during its snooze',
    does: { '07:01': snooze, '07:05': moveTo('08:20'), '07:12': turnOff, '08:21': turnOff },
    rings: ['07:00', '07:11', '08:20'],
  },
  {
    when: 'it is set for later during its snooze, and snoozed again',
    does: { '07:01': snooze, '07:05': moveTo('08:07'), '07:12': snooze, '07:23': turnOff },
    rings: ['07:00', '07:11', '07:22', '08:07'],
  },
  {
    when: 'it is set for tomorrow during its snooze',
    does: { '07:01': snooze, '07:05': moveTo('05:30'), '07:12': turnOff },
    rings: ['07:00', '07:11'],
  },
  {
    when: 'it is switched off during its snooze',
    does: { '07:01': snooze, '07:05': change({ enabled: false }), '07:12': turnOff },
    rings: ['07:00', '07:11'],
  },
];

const TURN = ['06:33', '06:34'];
const early: Morning[] = [
  {
    when: 'it rang early, was turned off and gets other days',
    measured: TURN,
    does: { '06:40': turnOff, '06:45': changeDays },
    rings: ['06:35'],
  },
  {
    when: 'it rang early, was turned off and is moved',
    measured: TURN,
    does: { '06:40': turnOff, '06:45': moveTo('07:10') },
    rings: ['06:35', '07:10'],
  },
  {
    when: 'it rang early and is set for later during its snooze',
    measured: TURN,
    does: { '06:36': snooze, '06:40': moveTo('07:50'), '06:47': turnOff },
    rings: ['06:35', '06:46', '07:50'],
  },
  {
    when: 'it is moved within its window by somebody who moves',
    measured: ['06:48', '06:49'],
    does: { '06:47': moveTo('07:10'), '07:11': turnOff },
    rings: ['07:10'],
  },
];

test.each([
  ...afterSeven,
  ...afterSeven.map((one) => ({ ...one, when: `${one.when} in a measured night`, measured: [] })),
  ...early,
])('an alarm of 07:00 rings at $rings when $when', async (morning) => {
  expect(await live(morning)).toEqual(morning.rings);
});
