import { beforeEach, expect, test, vi } from 'vitest';
import type { SpeechOptions, Voice } from '@/platform/speech/types';
import { createCuePlayer } from './cue-player';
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

beforeEach(() => vi.clearAllMocks());

const voice = (id: string, language = 'he-IL', isLocal = false, isEnhanced = false): Voice => ({
  id,
  language,
  isLocal,
  isEnhanced,
});

test.each([
  { voices: [voice('far', 'he-IL', false, true), voice('near', 'HE_il', true)], best: 'near' },
  { voices: [voice('plain', 'iw_IL'), voice('fine', 'he', false, true)], best: 'fine' },
  { voices: [voice('first'), voice('second')], best: 'first' },
  { voices: [voice('english', 'en-US', true), voice('herero', 'her', true)], best: undefined },
])('of $voices.length voices "$best" reads Hebrew', ({ voices, best }) => {
  expect(selectHebrewVoice(voices)?.id).toBe(best);
});

/** A phone that speaks when it is told to, and a workout that runs with both switches on. */
function listen(voices: Voice[] = [voice('near')]) {
  const said: (SpeechOptions & { text: string })[] = [];
  const told: string[] = [];
  const stopped = vi.fn(async () => undefined);
  const feedback = createWorkoutFeedback(
    {
      voices: async () => voices,
      speak: (text, options) => said.push({ text, ...options }),
      stop: stopped,
    },
    createCuePlayer(),
    (status) => told.push(status),
    () => told.push('no sound'),
  );
  feedback.setActive(true);
  feedback.configure({ narration: true, sounds: true });
  return { feedback, said, told, stopped };
}

test('the next step is read once the one before it is silent, which then has no say', async () => {
  const { feedback, said, told, stopped } = listen();
  await feedback.narrate('first');
  said[0]?.onStart();
  const end = Promise.withResolvers<undefined>();
  stopped.mockReturnValueOnce(end.promise);

  const reading = feedback.narrate('second');
  said[0]?.onError();
  await new Promise((resolve) => setTimeout(resolve));
  expect(said).toHaveLength(1);

  end.resolve(undefined);
  await reading;
  said[1]?.onStart();
  expect(said[1]).toMatchObject({ text: 'second', rate: 0.9, voice: { id: 'near' } });
  expect(told).toEqual(['idle', 'loading', 'speaking', 'idle', 'loading', 'speaking']);
});

test('a step that was left while its voice was looked for is not read', async () => {
  const { feedback, said, told } = listen();
  const reading = feedback.narrate('first');
  feedback.setActive(false);
  await reading;
  expect(said).toEqual([]);
  expect(told.at(-1)).toBe('idle');
});

test('a phone without a Hebrew voice says so, and is asked again the next time', async () => {
  const voices = [voice('english', 'en-US')];
  const { feedback, said, told } = listen(voices);
  await feedback.narrate('first');
  expect(told.at(-1)).toBe('unavailable');

  voices.push(voice('new'));
  await feedback.narrate('first');
  expect(said).toHaveLength(1);
});

test('what is read cuts off the sound of the step before it', async () => {
  const { feedback, said } = listen();
  await feedback.playCue();
  await feedback.narrate('next');
  expect(said).toHaveLength(1);
  expect(sound.pause).toHaveBeenCalled();
});

test('a sound that is stopped before it could begin stays silent, and one that fails is told', async () => {
  const { feedback, told } = listen();
  const late = feedback.playCue();
  feedback.configure({ narration: true, sounds: false });
  await late;
  expect(sound.play).not.toHaveBeenCalled();

  feedback.configure({ narration: true, sounds: true });
  sound.play.mockRejectedValueOnce(new Error('busy'));
  await feedback.playCue();
  expect(told.at(-1)).toBe('no sound');

  feedback.dispose();
  await feedback.playCue();
  await vi.waitFor(() => expect(sound.release).toHaveBeenCalledOnce());
});
