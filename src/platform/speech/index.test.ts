/*
 * Tests the speech driver's callbacks and its timeout, with the module `ovra-speech` replaced by a
 * fake phone. The fake keeps listeners in a set, and a test speaks for the phone through `tell`.
 */
import { expect, test, vi } from 'vitest';
// Without the ending, tests import the browser's `index.web.ts`.
import { speech } from './index.js';

type Listener = (event: { textId: string; state: 'started' | 'done' | 'failed' }) => void;

/**
 * `vi.mock` is moved above the imports, so the object that its factory returns has to be hoisted
 * as well.
 */
const phone = vi.hoisted(() => {
  const listeners = new Set<Listener>();
  return {
    tell(textId: string, state: 'started' | 'done') {
      for (const listener of listeners) listener({ textId, state });
    },
    voicesAsync: vi.fn(),
    speakAsync: vi.fn(async () => undefined),
    addListener(_: string, listener: Listener) {
      listeners.add(listener);
      return { remove: () => listeners.delete(listener) };
    },
  };
});
vi.mock('../../../modules/ovra-speech', () => ({ loadSpeech: () => phone }));

const voice = { id: 'he-local', language: 'he-IL', isLocal: true, isEnhanced: false };

test('reports only what becomes of the latest text', () => {
  const heard: string[] = [];
  for (const text of ['first', 'second']) {
    speech.speak(text, {
      ...{ voice, rate: 0.9, pitch: 1 },
      onStart: () => heard.push(`${text} started`),
      onDone: () => heard.push(`${text} done`),
      onError: () => heard.push(`${text} failed`),
    });
  }
  // By now the second text has replaced the first, so this event must not be heard.
  phone.tell('1', 'done');
  phone.tell('2', 'started');
  phone.tell('2', 'done');
  expect(heard).toEqual(['second started', 'second done']);
});

test('gives up on a speech service that does not respond', async () => {
  vi.useFakeTimers();
  phone.voicesAsync.mockReturnValue(new Promise(() => undefined));
  // The expectation is attached before the clock moves; otherwise the rejection would come while
  // nothing handles it. The promise above never settles, so only a timeout can cause it.
  const voices = expect(speech.voices()).rejects.toThrow('speech-unavailable');
  await vi.advanceTimersByTimeAsync(3000);
  await voices;
});
