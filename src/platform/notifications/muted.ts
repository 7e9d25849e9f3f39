import type { Notifications } from './types';

/** Whether the channel is blocked or silenced in the phone's settings. */
export async function isMuted(service: Notifications, channelId: string): Promise<boolean> {
  const channel = await service.getChannel(channelId);
  return channel !== null && (channel.importance === 'none' || !channel.sound);
}
