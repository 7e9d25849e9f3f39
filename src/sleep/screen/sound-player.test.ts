import { expect, test, vi } from 'vitest';
import { createSoundPlayer } from './sound-player';

/** A file that opens when `opens` is called. */
function slowFile() {
  const stop = vi.fn();
  const opened = Promise.withResolvers<{ stop(): void } | null>();
  return { stop, open: () => opened.promise, opens: () => opened.resolve({ stop }) };
}

test('stops a sound that opens after another one was started', async () => {
  const show = vi.fn();
  const sound = createSoundPlayer(show);
  const [first, second] = [slowFile(), slowFile()];
  const playing = [sound.toggle('first', first.open), sound.toggle('second', second.open)];
  second.opens();
  first.opens();
  await Promise.all(playing);
  expect(first.stop).toHaveBeenCalledOnce();
  expect(second.stop).not.toHaveBeenCalled();
  expect(show).toHaveBeenLastCalledWith({ playing: 'second', failed: null });
});

test('a second press while the sound opens stops it', async () => {
  const sound = createSoundPlayer(() => undefined);
  const file = slowFile();
  const playing = [sound.toggle('snore', file.open), sound.toggle('snore', file.open)];
  file.opens();
  await Promise.all(playing);
  expect(file.stop).toHaveBeenCalledOnce();
});

test('the late end of a sound does not stop the next one', async () => {
  const show = vi.fn();
  const sound = createSoundPlayer(show);
  let endFirst = () => {};
  await sound.toggle('first', async (onEnd) => {
    endFirst = onEnd;
    return { stop: () => undefined };
  });
  await sound.toggle('second', async () => ({ stop: () => undefined }));
  endFirst();
  expect(show).toHaveBeenLastCalledWith({ playing: 'second', failed: null });
});

test('reports a sound that cannot be played', async () => {
  const show = vi.fn();
  await createSoundPlayer(show).toggle('gone', async () => null);
  expect(show).toHaveBeenLastCalledWith({ playing: null, failed: 'gone' });
});
