// @vitest-environment jsdom
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { alarms } from '@/platform/pretend-phone/alarm-ring';
import { loadNightModule } from '@/sleep/night-module';
import { useOneSound } from '@/sleep/screen/use-one-sound';
import { sleepAlarmsKey } from '@/store/keys';
import { MemoryStore } from '@/store/memory-store';
import { TestApp } from '@/testing/app';
import { router } from '@/testing/router';
import { Screen } from '@/ui';
import { setSleepAlarmNotificationOwner } from '../alarm-owner';
import { getSleepAlarms, type SleepAlarm, saveSleepAlarms } from '../sleep-alarms';
import { AlarmsSection } from './alarms-section';

const ownerId = 'owner-1';
let store: MemoryStore;
beforeEach(async () => {
  store = new MemoryStore();
  await store.init();
  await setSleepAlarmNotificationOwner(ownerId);
  window.pretendPhone?.permissions.set('notifications', 'granted');
  window.pretendPhone?.permissions.set('exact-alarms', 'granted');
});

afterEach(() => {
  vi.useRealTimers();
});

const alarm = (id: string, given: Partial<SleepAlarm> = {}): SleepAlarm => ({
  id,
  enabled: true,
  wakeTime: '06:30',
  weekdays: [0, 1, 2, 3, 4, 5, 6],
  windowMinutes: 30,
  sound: 'qiv_sunrise',
  fadeInSeconds: 15,
  ...given,
});

function Section() {
  return (
    <Screen>
      <AlarmsSection sound={useOneSound()} />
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
const switchOf = (time: string) => screen.findByRole('switch', { name: `להעיר עד ${time}` });
const saved = () => getSleepAlarms(store, ownerId);
const planned = () => window.pretendPhone?.notifications.scheduled().map(({ id }) => id.slice(17));

function comeBack() {
  window.pretendPhone?.application.leave();
  window.pretendPhone?.application.open();
}

test('one press turns the alarm on and plans it', async () => {
  await open();
  expect(await screen.findByText('אין שעון פעיל ללילה הקרוב.')).toBeTruthy();
  fireEvent.click(await switchOf('07:00'));
  await waitFor(() => expect(planned()).toHaveLength(7));
  expect(await saved()).toMatchObject([{ enabled: true, wakeTime: '07:00' }]);
});

test.each([
  { what: 'switched off and on', presses: ['switch', 'switch'] },
  { what: 'saved once more', presses: ['עריכה, 06:30', 'שמירת השעון'] },
])('an alarm that was to stay silent this morning rings when it is $what', async ({ presses }) => {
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

test('an alarm that the phone will not let ring says so, until it is allowed', async () => {
  window.pretendPhone?.permissions.set('notifications', 'blocked');
  await open(alarm('work'));
  expect(await screen.findByText('ייתכן שלא יצלצל')).toBeTruthy();
  await press('פתיחת מרכז ההרשאות');
  expect(router.push).toHaveBeenCalledWith('/settings/permissions');

  window.pretendPhone?.permissions.set('notifications', 'granted');
  comeBack();
  await waitFor(() => expect(screen.queryByText('ייתכן שלא יצלצל')).toBeNull());
  expect(planned()).toHaveLength(7);
});

test('what is edited counts once it is saved', async () => {
  await open(alarm('work', { enabled: false }));
  await press('עריכה, 06:30');
  fireEvent.keyDown(await screen.findByLabelText('שעות'), { key: 'ArrowUp' });
  await press('שישי ושבת');
  await press('ו׳');
  await press('ש׳');
  expect(await saved()).toMatchObject([{ wakeTime: '06:30', enabled: false }]);

  await press('שמירת השעון');
  expect(await screen.findByText('השעון נשמר')).toBeTruthy();
  expect(await saved()).toMatchObject([{ wakeTime: '07:30', weekdays: [6], enabled: true }]);
});

test.each([
  { when: 'is changed', enabled: true },
  { when: 'is changed and turned off again', enabled: false },
])('an alarm that $when rings: $enabled', async ({ enabled }) => {
  await open(alarm('work', { enabled: false }));
  await press('עריכה, 06:30');
  await press('שישי ושבת');
  if (!enabled) fireEvent.click(await switchOf('06:30'));
  await press('שמירת השעון');
  await screen.findByText('השעון נשמר');
  expect(await saved()).toMatchObject([{ weekdays: [5, 6], enabled }]);
});

test('a new alarm can be heard, and is gone and silent when it is closed without saving', async () => {
  const heard = () => window.pretendPhone?.alarmSound.ringing()?.sound;
  await open(alarm('work'));
  await switchOf('06:30');
  await press('הוספת שעון');
  expect((await button('פעימות בולטות')).getAttribute('aria-pressed')).toBe('true');
  expect(screen.queryByRole('button', { name: 'מחיקת השעון' })).toBeNull();
  await press('השמעת הצליל');
  await waitFor(() => expect(heard()).toBe('pulse'));

  await press('סגירה בלי שמירה');
  await waitFor(() => expect(heard()).toBeUndefined());
  expect(screen.getAllByRole('switch')).toHaveLength(1);
  expect(await saved()).toHaveLength(1);
});

test('a test rings in ten seconds, and says so no longer than that', async () => {
  vi.useFakeTimers({ shouldAdvanceTime: true });
  await open(alarm('work', { sound: 'bell' }));
  await press('בדיקה במסך נעול בעוד 10 שניות, 06:30');
  const promise = 'השעון יצלצל בעוד 10 שניות. אפשר לנעול עכשיו את המסך.';
  expect(await screen.findByText(promise)).toBeTruthy();
  expect(planned()?.filter((id) => id.startsWith('test-'))).toHaveLength(1);
  await act(() => vi.advanceTimersByTimeAsync(10_000));
  expect(screen.queryByText(promise)).toBeNull();
});

test('an alarm is deleted by a second press, and there are never more than eight', async () => {
  const eight = Array.from({ length: 8 }, (_, index) => alarm(`a${index}`));
  await open(...eight);
  await waitFor(() => expect(screen.getAllByRole('switch')).toHaveLength(8));
  expect(await button('הוספת שעון')).toHaveProperty('disabled', true);
  fireEvent.click(screen.getAllByRole('button', { name: 'עריכה, 06:30' })[2] as HTMLElement);
  await press('מחיקת השעון');
  expect(await saved()).toHaveLength(8);
  await press('מחיקת השעון');
  await waitFor(async () => expect(await saved()).toHaveLength(7));
  expect(await button('הוספת שעון')).toHaveProperty('disabled', false);
});

test('alarms that cannot be read say so, and are read again when somebody comes back', async () => {
  await saveSleepAlarms(store, ownerId, [alarm('work')]);
  const reading = vi.spyOn(store, 'get').mockRejectedValue(new Error('locked'));
  await open();
  expect(await screen.findByText('השעונים המעוררים לא נטענו.')).toBeTruthy();
  expect(await button('הוספת שעון')).toHaveProperty('disabled', true);
  reading.mockRestore();
  comeBack();
  expect(await switchOf('06:30')).toBeTruthy();
  expect(screen.queryByText('השעונים המעוררים לא נטענו.')).toBeNull();
});

test('what is switched while the list is read again stays switched', async () => {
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

test('a switch that could not be saved stays as it was put, and another try saves it', async () => {
  await open(alarm('work'));
  const writing = vi.spyOn(store, 'change').mockRejectedValue(new Error('full'));
  fireEvent.click(await switchOf('06:30'));
  expect(await screen.findByText('שמירת השעונים נכשלה. נסו שוב.')).toBeTruthy();
  expect((await switchOf('06:30')).getAttribute('aria-checked')).toBe('false');
  writing.mockRestore();
  await press('ניסיון חוזר');
  await waitFor(() => expect(screen.queryByText('שמירת השעונים נכשלה. נסו שוב.')).toBeNull());
  expect(await saved()).toMatchObject([{ enabled: false }]);
});
