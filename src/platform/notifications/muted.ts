import { notifications } from '.';
import type { Importance } from './types';

/** These play no sound, though the channel keeps it. "Silent" in the phone's settings is "low". */
const SILENT: readonly Importance[] = ['none', 'min', 'low'];

/** Whether the channel is blocked or silenced in the phone's settings. */
export async function isMuted(channelId: string): Promise<boolean> {
  const channel = await notifications.getChannel(channelId);
  return channel !== null && (SILENT.includes(channel.importance) || !channel.sound);
}
