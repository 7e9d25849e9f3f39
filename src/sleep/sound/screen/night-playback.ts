import { logFailure } from '@/platform/log-failure';
import { player } from '@/platform/player';
import { cutPassage } from '../clip-extraction';
import { deleteNightRecordingFile } from '../recording-files';

/** What to play: a file, or a part of it. */
export type Passage = { uri: string; part?: { offsetSeconds: number; seconds: number } };

type NightPlayback = {
  /** Further calls do nothing. */
  stop(): void;
};

async function playFile(address: string, onEnd: () => void): Promise<NightPlayback> {
  const sound = await player.open(address);
  let isOver = false;
  const stop = () => {
    if (isOver) return;
    isOver = true;
    sound.release();
    onEnd();
  };
  sound.onEnd(stop);
  await sound.play().catch((error) => {
    sound.release();
    throw error;
  });
  return { stop };
}

/** Cuts the part out, since phones can't seek in a recording, and deletes it afterwards. */
async function playPart(
  recording: string,
  { offsetSeconds, seconds }: NonNullable<Passage['part']>,
  onEnd: () => void,
): Promise<NightPlayback> {
  const part = await cutPassage(recording, offsetSeconds * 1000, (offsetSeconds + seconds) * 1000);
  const discard = () => void deleteNightRecordingFile(part);
  return playFile(part, () => {
    discard();
    onEnd();
  }).catch((error) => {
    discard();
    throw error;
  });
}

/** Null if playback fails. `onEnd` is called once, at the end or when stopped. */
export async function playNightAudio(
  { uri, part }: Passage,
  onEnd: () => void,
): Promise<NightPlayback | null> {
  const playing = part ? playPart(uri, part, onEnd) : playFile(uri, onEnd);
  return (await playing.catch(logFailure('playing a night recording'))) ?? null;
}
