import { expect, test, vi } from 'vitest';
import type { SpeechOptions, Voice } from '@/platform/speech/types';
import { createCueDriver } from './cue-driver';
import { selectHebrewVoice } from './hebrew-voice';
import { createWorkoutFeedback } from './workout-feedback';

const sound = vi.hoisted(() => ({
  play: vi.fn(async () => undefined),
  pause: vi.fn(),
  seekTo: vi.fn(async () => undefined),
  release: vi.fn(),
}));
const open = vi.hoisted(() => vi.fn(async () => sound));
vi.mock('@/platform/player', () => ({ player: { open } }));

const voice = (id: string, language = 'he-IL', isLocal = false, isEnhanced = false): Voice => ({
  id,
  language,
  isLocal,
  isEnhanced,
});

test.each([
  {
    voices: [voice('network', 'he-IL', false, true), voice('local', 'HE_il', true)],
    best: 'local',
  },
  { voices: [voice('plain', 'iw_IL'), voice('enhanced', 'he', false, true)], best: 'enhanced' },
  { voices: [voice('first'), voice('second')], best: 'first' },
  { voices: [voice('english', 'en-US', true), voice('herero', 'her', true)], best: undefined },
])('selects the voice "$best"', ({ voices, best }) => {
  expect(selectHebrewVoice(voices)?.id).toBe(best);
});

/** An active workout with narration and sounds on, and a record of what it plays and reports. */
function startFeedback(voices: Voice[] = [voice('local')]) {
  const spoken: (SpeechOptions & { text: string })[] = [];
  const statuses: string[] = [];
  const stopSpeech = vi.fn(async () => undefined);
  const feedback = createWorkoutFeedback(
    {
      voices: async () => voices,
      speak: (text, options) => spoken.push({ text, ...options }),
      stop: stopSpeech,
    },
    createCueDriver(),
    (status) => statuses.push(status),
    () => statuses.push('cue error'),
  );
  feedback.setActive(true);
  feedback.configure({ narration: true, sounds: true });
  return { feedback, spoken, statuses, stopSpeech };
}

test('starts a narration once the previous one has stopped, and ignores its late events', async () => {
  vi.useFakeTimers();
  const { feedback, spoken, statuses, stopSpeech } = startFeedback();
  await feedback.narrate('first');
  spoken[0]?.onStart();
  const STOP_MS = 100;
  stopSpeech.mockImplementationOnce(
    () => new Promise((resolve) => setTimeout(() => resolve(undefined), STOP_MS)),
  );

  const narration = feedback.narrate('second');
  spoken[0]?.onError();
  await vi.advanceTimersByTimeAsync(STOP_MS - 1);
  expect(spoken).toHaveLength(1);

  await vi.advanceTimersByTimeAsync(1);
  await narration;
  spoken[1]?.onStart();
  expect(spoken[1]).toMatchObject({ text: 'second', rate: 0.9, voice: { id: 'local' } });
  expect(statuses).toEqual(['idle', 'loading', 'speaking', 'idle', 'loading', 'speaking']);
});

test('cancels a narration that is still looking for a voice', async () => {
  const { feedback, spoken, statuses } = startFeedback();
  const narration = feedback.narrate('first');
  feedback.setActive(false);
  await narration;
  expect(spoken).toEqual([]);
  expect(statuses.at(-1)).toBe('idle');
});

test('reports a missing Hebrew voice, and looks again the next time', async () => {
  const voices = [voice('english', 'en-US')];
  const { feedback, spoken, statuses } = startFeedback(voices);
  await feedback.narrate('first');
  expect(statuses.at(-1)).toBe('unavailable');

  voices.push(voice('new'));
  await feedback.narrate('first');
  expect(spoken).toHaveLength(1);
});

test('the cue of a finished step sounds while the next one is narrated, and stops on pause', async () => {
  const { feedback, spoken } = startFeedback();
  const cue = feedback.playCue();
  await feedback.narrate('next');
  await cue;
  expect(spoken).toHaveLength(1);
  expect(sound.play).toHaveBeenCalledOnce();
  expect(sound.pause).not.toHaveBeenCalled();

  feedback.setActive(false);
  await vi.waitFor(() => expect(sound.pause).toHaveBeenCalled());
});

test('cancels a cue that is still loading, reports one that fails, and releases the sound', async () => {
  const { feedback, statuses } = startFeedback();
  const cancelled = feedback.playCue();
  feedback.configure({ narration: true, sounds: false });
  await cancelled;
  expect(sound.play).not.toHaveBeenCalled();

  feedback.configure({ narration: true, sounds: true });
  sound.play.mockRejectedValueOnce(new Error('busy'));
  await feedback.playCue();
  expect(statuses.at(-1)).toBe('cue error');

  feedback.dispose();
  await feedback.playCue();
  await vi.waitFor(() => expect(sound.release).toHaveBeenCalledOnce());
});
