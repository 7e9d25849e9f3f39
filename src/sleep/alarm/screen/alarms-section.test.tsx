// @vitest-environment jsdom
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';
import { alarms } from '@/platform/pretend-phone/alarm-ring';
import { loadNightModule } from '@/sleep/night-module';
import { useSoundPlayer } from '@/sleep/screen/use-sound-player';
import { sleepAlarmsKey } from '@/store/keys';
import { MemoryStore } from '@/store/memory-store';
import { TestApp } from '@/testing/app';
import { router } from '@/testing/router';
import { Screen } from '@/ui';
import { setSleepAlarmNotificationOwner } from '../alarm-owner';
import { getSleepAlarms, type SleepAlarm, saveSleepAlarms } from '../sleep-alarms';
import { AlarmsSection } from './alarms-section';

const { sleep, uxRefresh } = he;
const ownerId = 'owner-1';
let store: MemoryStore;
beforeEach(async () => {
  store = new MemoryStore();
  await store.init();
  await setSleepAlarmNotificationOwner(ownerId);
  window.pretendPhone?.permissions.set('notifications', 'granted');
  window.pretendPhone?.permissions.set('exact-alarms', 'granted');
});

const alarm = (id: string, changes: Partial<SleepAlarm> = {}): SleepAlarm => ({
  id,
  enabled: true,
  wakeTime: '06:30',
  weekdays: [0, 1, 2, 3, 4, 5, 6],
  windowMinutes: 30,
  sound: 'qiv_sunrise',
  fadeInSeconds: 15,
  ...changes,
});

function Section() {
  return (
    <Screen>
      <AlarmsSection sound={useSoundPlayer()} />
    </Screen>
  );
}

async function open(...alarms: SleepAlarm[]) {
  if (alarms.length > 0) await saveSleepAlarms(store, ownerId, alarms);
  return render(
    <TestApp app={{ store }}>
      <Section />
    </TestApp>,
  );
}

const button = (name: string) => screen.findByRole('button', { name });
const press = async (name: string) => fireEvent.click(await button(name));
const switchOf = (time: string) =>
  screen.findByRole('switch', { name: `${sleep.alarmAt} ${time}` });
const editButton = `${sleep.alarmEdit}, 06:30`;
const saved = () => getSleepAlarms(store, ownerId);
const planned = () => window.pretendPhone?.notifications.scheduled().map(({ id }) => id.slice(17));
const heard = () => window.pretendPhone?.alarmSound.ringing()?.sound;

function comeBack() {
  window.pretendPhone?.application.leave();
  window.pretendPhone?.application.open();
}

test('one press turns the alarm on and plans it', async () => {
  await open();
  expect(await screen.findByText(sleep.alarmNoEnabled)).toBeTruthy();
  fireEvent.click(await switchOf('07:00'));
  await waitFor(() => expect(planned()).toHaveLength(7));
  expect(await saved()).toMatchObject([{ enabled: true, wakeTime: '07:00' }]);
});

test('switching an alarm off stops it while it rings', async () => {
  await open(alarm('work', { sound: 'bell' }));
  await waitFor(() => expect(planned()).toHaveLength(7));
  window.pretendPhone?.notifications.deliverNow('ovra-sleep-alarm-work-0');
  expect(heard()).toBe('bell');
  fireEvent.click(await switchOf('06:30'));
  await waitFor(() => expect(heard()).toBeUndefined());
});

test.each([
  { what: 'switched off and on', presses: ['switch', 'switch'] },
  {
    what: 'given another window',
    presses: [
      ...[editButton, uxRefresh.alarmSmartOptions],
      ...[fill(sleep.alarmWindowValue, { minutes: '45' }), uxRefresh.alarmSave],
    ],
  },
])('an alarm that is silenced for this morning rings again once $what', async ({ presses }) => {
  await open(alarm('work'));
  const later = Date.now() + 3_600_000;
  await (await loadNightModule())?.suppressAlarmOccurrenceAsync(ownerId, 'work', later);
  for (const name of presses) {
    if (name === 'switch') fireEvent.click(await switchOf('06:30'));
    else await press(name);
  }
  const silent = () => alarms().silent.filter(({ until }) => until > Date.now());
  await waitFor(() => expect(silent()).toEqual([]));
});

test('warns that an alarm may not ring, until the permission is granted', async () => {
  window.pretendPhone?.permissions.set('notifications', 'blocked');
  await open(alarm('work'));
  expect(await screen.findByText(sleep.alarmNotificationPermission)).toBeTruthy();
  await press(sleep.openPermissions);
  expect(router.push).toHaveBeenCalledWith('/settings/permissions');

  window.pretendPhone?.permissions.set('notifications', 'granted');
  comeBack();
  await waitFor(() => expect(screen.queryByText(sleep.alarmNotificationPermission)).toBeNull());
  expect(planned()).toHaveLength(7);
});

test('keeps the stored alarm until its draft is saved', async () => {
  await open(alarm('work', { enabled: false }));
  await press(editButton);
  fireEvent.keyDown(await screen.findByLabelText(sleep.alarmWheelHours), { key: 'ArrowUp' });
  await press(uxRefresh.alarmWeekend);
  await press(sleep.alarmDaysShort[5] ?? '');
  await press(sleep.alarmDaysShort[6] ?? '');
  expect(await saved()).toMatchObject([{ wakeTime: '06:30', enabled: false }]);

  await press(uxRefresh.alarmSave);
  expect(await screen.findByText(uxRefresh.alarmSaved)).toBeTruthy();
  expect(await saved()).toMatchObject([{ wakeTime: '07:30', weekdays: [6], enabled: true }]);
});

const turnOff = () => switchOf('06:30').then(fireEvent.click);
test.each([
  { when: 'gets other days', change: () => press(uxRefresh.alarmWeekend), isOn: true },
  { when: 'gets another sound', change: () => press(sleep.alarmSoundQivSpark), isOn: false },
  {
    when: 'gets other days and is turned off again',
    change: () => press(uxRefresh.alarmWeekend).then(turnOff),
    isOn: false,
  },
])('an alarm that is off and $when is on: $isOn', async ({ change, isOn }) => {
  await open(alarm('work', { enabled: false }));
  await press(editButton);
  await change();
  expect((await switchOf('06:30')).getAttribute('aria-checked')).toBe(String(isOn));
  await press(uxRefresh.alarmSave);
  await screen.findByText(uxRefresh.alarmSaved);
  expect(await saved()).toMatchObject([{ enabled: isOn }]);
});

test('the first alarm is on when it is saved as it was offered', async () => {
  await open();
  await press(`${sleep.alarmEdit}, 07:00`);
  await press(uxRefresh.alarmSave);
  await screen.findByText(uxRefresh.alarmSaved);
  expect(await saved()).toMatchObject([{ wakeTime: '07:00', enabled: true }]);

  fireEvent.click(await switchOf('07:00'));
  await press(`${sleep.alarmEdit}, 07:00`);
  expect((await switchOf('07:00')).getAttribute('aria-checked')).toBe('false');
});

test('closing a new alarm without saving discards it and stops its preview', async () => {
  await open(alarm('work'));
  await switchOf('06:30');
  await press(sleep.alarmAdd);
  expect((await button(sleep.alarmSoundPulse)).getAttribute('aria-pressed')).toBe('true');
  expect(screen.queryByRole('button', { name: sleep.alarmDelete })).toBeNull();
  await press(sleep.alarmPreview);
  await waitFor(() => expect(heard()).toBe('pulse'));

  await press(uxRefresh.alarmCancel);
  await waitFor(() => expect(heard()).toBeUndefined());
  expect(screen.getAllByRole('switch')).toHaveLength(1);
  expect(await saved()).toHaveLength(1);
});

test('leaving the application stops the preview', async () => {
  await open(alarm('work', { sound: 'bell' }));
  await press(editButton);
  await press(sleep.alarmPreview);
  await waitFor(() => expect(heard()).toBe('bell'));
  act(() => window.pretendPhone?.application.leave());
  await waitFor(() => expect(heard()).toBeUndefined());
  act(() => window.pretendPhone?.application.open());
});

test('shows the result of a test until the screen is left, beside the notice for all alarms', async () => {
  await open(alarm('work', { sound: 'bell' }));
  await press(`${sleep.alarmTest}, 06:30`);
  expect(await screen.findByText(sleep.alarmTestScheduled)).toBeTruthy();
  expect(planned()?.filter((id) => id.startsWith('test-'))).toHaveLength(1);

  window.pretendPhone?.permissions.set('notifications', 'blocked');
  await press(`${sleep.alarmTest}, 06:30`);
  await waitFor(() =>
    expect(screen.getAllByText(sleep.alarmNotificationPermission)).toHaveLength(2),
  );
  act(comeBack);
  await waitFor(() =>
    expect(screen.getAllByText(sleep.alarmNotificationPermission)).toHaveLength(1),
  );
});

test('deletes an alarm after a second press, and allows no more than eight', async () => {
  const eight = Array.from({ length: 8 }, (_, index) => alarm(`a${index}`));
  await open(...eight);
  await waitFor(() => expect(screen.getAllByRole('switch')).toHaveLength(8));
  expect(await button(sleep.alarmAdd)).toHaveProperty('disabled', true);
  fireEvent.click(screen.getAllByRole('button', { name: editButton })[2] as HTMLElement);
  await press(sleep.alarmDelete);
  expect(await saved()).toHaveLength(8);
  await press(sleep.alarmDelete);
  await waitFor(async () => expect(await saved()).toHaveLength(7));
  expect(await button(sleep.alarmAdd)).toHaveProperty('disabled', false);
});

test('keeps the planned alarms when the database could not be opened', async () => {
  const { unmount } = await open(alarm('work'));
  await waitFor(() => expect(planned()).toHaveLength(7));
  unmount();
  store = new MemoryStore();
  await open();
  await switchOf('07:00');
  // Planning takes its turn behind this.
  await setSleepAlarmNotificationOwner(ownerId);
  expect(planned()).toHaveLength(7);
});

test('reports alarms that cannot be read, and reads them again on return', async () => {
  await saveSleepAlarms(store, ownerId, [alarm('work')]);
  const reading = vi.spyOn(store, 'get').mockRejectedValue(new Error('locked'));
  await open();
  expect(await screen.findByText(sleep.alarmsNotRead)).toBeTruthy();
  expect(await button(sleep.alarmAdd)).toHaveProperty('disabled', true);
  reading.mockRestore();
  comeBack();
  expect(await switchOf('06:30')).toBeTruthy();
  expect(screen.queryByText(sleep.alarmsNotRead)).toBeNull();
});

test('keeps a switched alarm when an earlier reading of the list ends late', async () => {
  await open(alarm('work', { enabled: false }));
  const turn = await switchOf('06:30');
  const asItWas = await store.get('app_meta', sleepAlarmsKey(ownerId));
  const reading = Promise.withResolvers<typeof asItWas>();
  vi.spyOn(store, 'get').mockReturnValueOnce(reading.promise);
  act(comeBack);
  fireEvent.click(turn);
  await waitFor(async () => expect(await saved()).toMatchObject([{ enabled: true }]));
  await act(async () => reading.resolve(asItWas));
  expect(turn.getAttribute('aria-checked')).toBe('true');
  await waitFor(() => expect(planned()).toHaveLength(7));
});

test('keeps the switch as pressed when saving fails, and saves it on return', async () => {
  await open(alarm('work'));
  const writing = vi.spyOn(store, 'change').mockRejectedValue(new Error('full'));
  fireEvent.click(await switchOf('06:30'));
  expect(await screen.findByText(sleep.alarmSaveFailed)).toBeTruthy();
  expect((await switchOf('06:30')).getAttribute('aria-checked')).toBe('false');
  writing.mockRestore();
  comeBack();
  await waitFor(() => expect(screen.queryByText(sleep.alarmSaveFailed)).toBeNull());
  expect(await saved()).toMatchObject([{ enabled: false }]);
});
