// @vitest-environment jsdom
import '@/platform/pretend-phone';
import { fireEvent, render, screen } from '@testing-library/react';
import { beforeEach, expect, test, vi } from 'vitest';
import { he } from '@/i18n/he';
import { nouns } from '@/i18n/he/counted';
import { system } from '@/platform/system';
import { DEFAULT_TIMEZONE } from '@/store/days';
import { MemoryStore } from '@/store/memory-store';
import { TestApp, testApp } from '@/testing/app';
import { phoneFiles } from '@/testing/memory-files';
import type { NightKind } from '@/testing/night-plans';
import { sampleNights, storeNights } from '@/testing/sample-nights';
import type { TestStore } from '@/testing/stores';
import { DEFAULT_SLEEP_ALARM } from '../alarm/sleep-alarms';
import { FULL_RECORDING_RETENTION_MS, recordingsChange } from '../sound/night-recordings';
import { playNightAudio } from '../sound/screen/night-playback';
import type { TonightState } from '../tonight/use-tonight';
import { SleepScreen } from './sleep-screen';

vi.mock('@/platform/files', () => import('@/testing/memory-files'));
vi.mock('../sound/screen/night-playback', () => ({ playNightAudio: vi.fn(async () => null) }));

const { sleep, uxRefresh } = he;
const ownerId = 'owner-1';
const today = '2026-03-03';
const nights = sampleNights({ ownerId, today, timeZone: DEFAULT_TIMEZONE });
const dateOf = (kind: NightKind) => nights.find((night) => night.kind === kind)?.date ?? '';

let store: TestStore;
beforeEach(async () => {
  vi.useFakeTimers({ toFake: ['Date'], now: new Date('2026-03-03T08:00:00+02:00') });
  store = new MemoryStore();
  await storeNights(store, nights);
});
const show = () =>
  render(
    <TestApp app={{ store, today }}>
      <SleepScreen />
    </TestApp>,
  );

const choose = async (kind: NightKind) =>
  fireEvent.click(await screen.findByRole('button', { name: new RegExp(`^${dateOf(kind)}`) }));

test.each([
  { kind: 'full', says: sleep.reportEstimateAvailable },
  { kind: 'nap', says: sleep.measurementTooShort },
  { kind: 'longGap', says: sleep.measurementGaps },
  { kind: 'onTheTable', says: sleep.measurementPlacementNote },
  { kind: 'awake', says: sleep.nightCurveUnavailable },
  { kind: 'onlyRecorded', says: sleep.nightAudioOnlyTitle },
  { kind: 'nothing', says: sleep.missingDay },
] as const)('explains a night of the kind "$kind"', async ({ kind, says }) => {
  show();
  await choose(kind);
  expect(await screen.findAllByText(says)).not.toEqual([]);
});

test.each([
  {
    kind: 'full',
    figures: [
      `${sleep.asleep}7:25`,
      `${sleep.efficiency}94%`,
      `${sleep.latency}18${nouns.minutes.many}`,
      `${sleep.awakenings}1`,
    ],
  },
  {
    kind: 'onTheTable',
    figures: [
      `${sleep.trackingDuration}7:30`,
      `${sleep.measurementCoverageLabel}100%`,
      sleep.sleepQualityUnavailable,
    ],
  },
] as const)('a night of the kind "$kind" has its figures', async ({ kind, figures }) => {
  const { container } = show();
  await choose(kind);
  const text = () => (container.textContent ?? '').replace(/[\u2066\u2069]/g, '');
  await vi.waitFor(() => expect(figures.filter((one) => !text().includes(one))).toEqual([]));
});

test('a night and its sounds read the same after a flight', async () => {
  const read = async (timeZone: string) => {
    const { container, unmount } = render(
      <TestApp app={{ store, today, timeZone }}>
        <SleepScreen />
      </TestApp>,
    );
    await choose('full');
    fireEvent.click(await screen.findByText(sleep.reportShowEvidence));
    fireEvent.click(await screen.findByText(sleep.showSoundDetails));
    await screen.findByText(sleep.historyStatisticsTitle);
    const labels = [...container.querySelectorAll('[aria-label]')].map((one) => one.ariaLabel);
    const fields = [...container.querySelectorAll('input')].map(({ value }) => value);
    const texts = [container.textContent, ...labels, ...fields];
    unmount();
    return texts;
  };
  const atHome = await read(DEFAULT_TIMEZONE);
  expect(atHome.join()).toContain('23:10');
  expect(await read('America/New_York')).toEqual(atHome);
});

test('has its sections in the same order in the morning and in the evening', async () => {
  const sections = [
    sleep.historyTitle,
    sleep.summaryTitle,
    uxRefresh.alarmTitle,
    sleep.soundsTitle,
    sleep.historyStatisticsTitle,
  ];
  for (const hour of ['08', '22']) {
    vi.setSystemTime(new Date(`2026-03-03T${hour}:00:00+02:00`));
    const { unmount } = show();
    await screen.findByText(sleep.historyStatisticsTitle);
    const headings = screen.getAllByRole('heading', { level: 3 }).map((one) => one.textContent);
    expect(headings.filter((heading) => sections.includes(heading ?? ''))).toEqual(sections);
    unmount();
  }
});

test('keeps the night and the other days when the chosen one cannot be read', async () => {
  show();
  await choose('full');
  await screen.findByText(sleep.reportEstimateAvailable);
  const reading = vi.spyOn(store, 'all').mockRejectedValue(new Error('The disk failed.'));
  await choose('nap');
  expect(await screen.findByText(sleep.loadFailed)).toBeTruthy();
  expect(screen.getByText(sleep.reportEstimateAvailable)).toBeTruthy();

  reading.mockRestore();
  await choose('nap');
  expect(await screen.findByText(sleep.measurementTooShort)).toBeTruthy();
  await vi.waitFor(() => expect(screen.queryByText(sleep.loadFailed)).toBeNull());
});

test('announces that a night was saved', async () => {
  const announce = vi.spyOn(system, 'announce');
  const page = (saved: TonightState['saved']) => (
    <TestApp app={{ store, today, tonight: { ...testApp().tonight, saved } }}>
      <SleepScreen />
    </TestApp>
  );
  const { rerender } = render(page(null));
  await screen.findByText(sleep.historyTitle);
  expect(announce).not.toHaveBeenCalled();
  rerender(page({ startedAt: 0, date: dateOf('full'), other: null }));
  expect(announce).toHaveBeenCalledWith(sleep.nightSavedTitle);
  announce.mockRestore();
});

test('says so when the recording of the running night could not start', async () => {
  window.pretendPhone?.permissions.set('microphone', 'granted');
  const startedAt = Date.now();
  const night = { ownerId, startedAt, alarm: DEFAULT_SLEEP_ALARM, alarmChosenAt: startedAt };
  const tonight = { ...testApp().tonight, night, recording: 'refused' as const };
  render(
    <TestApp app={{ store, today, tonight }}>
      <SleepScreen />
    </TestApp>,
  );
  expect(await screen.findByText(sleep.micDeniedActive)).toBeTruthy();
  expect(screen.getByText(sleep.resumeRecording)).toBeTruthy();
});

test('does not show a forgotten night as measured while it is being stored', async () => {
  const night = { ownerId, startedAt: 0, alarm: DEFAULT_SLEEP_ALARM, alarmChosenAt: 0 };
  const page = (working: 'finish' | null) => (
    <TestApp
      app={{ store, today, tonight: { ...testApp().tonight, night, isStale: true, working } }}
    >
      <SleepScreen />
    </TestApp>
  );
  const { rerender } = render(page(null));
  await screen.findByText(sleep.tracking);
  rerender(page('finish'));
  expect(screen.getByText(he.states.loadingTitle)).toBeTruthy();
});

test('a ringing alarm hides the button that saves an edited one, and keeps the draft', async () => {
  const page = (ringing: 'windowEnd' | null) => (
    <TestApp app={{ store, today, tonight: { ...testApp().tonight, ringing } }}>
      <SleepScreen />
    </TestApp>
  );
  const { rerender } = render(page(null));
  fireEvent.click(await screen.findByRole('button', { name: `${sleep.alarmEdit}, 07:00` }));
  expect(await screen.findByText(uxRefresh.alarmSave)).toBeTruthy();
  rerender(page('windowEnd'));
  expect(screen.queryByText(uxRefresh.alarmSave)).toBeNull();
  rerender(page(null));
  expect(screen.getByText(uxRefresh.alarmSave)).toBeTruthy();
});

test('a late second press on the button that ended a night starts no other', async () => {
  const start = vi.fn(async () => undefined);
  const tonight = { ...testApp().tonight, night: null, hasJustEnded: true, start };
  render(
    <TestApp app={{ store, today, tonight }}>
      <SleepScreen />
    </TestApp>,
  );
  fireEvent.click(await screen.findByRole('button', { name: sleep.goodNight }));
  expect(start).not.toHaveBeenCalled();
});

test('plays the recording from the time that is typed', async () => {
  show();
  fireEvent.click(await screen.findByText(sleep.showSoundDetails));
  const field = await screen.findByLabelText(sleep.recordingSeekLabel);
  const play = () => fireEvent.click(screen.getByText(sleep.recordingPlayFromTime));

  fireEvent.change(field, { target: { value: '1200' } });
  play();
  expect(await screen.findByText(sleep.recordingSeekInvalid)).toBeTruthy();

  fireEvent.change(field, { target: { value: '0312' } });
  expect(field).toHaveProperty('value', '03:12');
  play();
  const part = { offsetSeconds: 4 * 3600 + 2 * 60, seconds: 60 };
  await vi.waitFor(() =>
    expect(playNightAudio).toHaveBeenCalledWith(
      expect.objectContaining({ part }),
      expect.any(Function),
    ),
  );
});

test('stops a recording when another day is chosen', async () => {
  const stop = vi.fn();
  vi.mocked(playNightAudio).mockResolvedValueOnce({ stop });
  show();
  await choose('full');
  fireEvent.click(await screen.findByText(sleep.showSoundDetails));
  fireEvent.click(await screen.findByText(sleep.recordingPlaySegment));
  expect(await screen.findByText(sleep.recordingStop)).toBeTruthy();

  await choose('nap');
  await vi.waitFor(() => expect(stop).toHaveBeenCalledOnce());
});

test('deletes expired recordings soon after it is opened', async () => {
  const uri = phoneFiles.put('file:///phone/cache/Audio/night.aac');
  const finishedAt = Date.now() - FULL_RECORDING_RETENTION_MS;
  const recording = { uri, startedAt: finishedAt - 1000, durationMs: 1000 };
  await store.change([recordingsChange({ ownerId, date: today, finishedAt }, [recording])]);
  show();
  const left = () => store.count('sleep_recording', { uri });
  await screen.findByText(sleep.historyTitle);
  expect(await left()).toBe(1);
  await vi.waitFor(async () => expect(await left()).toBe(0), 3000);
  expect(phoneFiles.addresses()).toEqual([]);
});

test('says so when a sound cannot be played', async () => {
  show();
  await choose('full');
  fireEvent.click(await screen.findByText(sleep.showSoundDetails));
  const [snore] = await screen.findAllByRole('button', {
    name: new RegExp(`^${sleep.soundSnore}`),
  });
  if (snore) fireEvent.click(snore);
  expect(await screen.findAllByText(sleep.recordingUnavailable)).toHaveLength(1);
});
