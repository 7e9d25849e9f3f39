import type { Notifications } from './types';

/** Whether the person, or the phone by itself, took this channel's sound away. */
export async function isMuted(service: Notifications, channelId: string): Promise<boolean> {
  const channel = await service.getChannel(channelId);
  return channel !== null && (channel.importance === 'none' || !channel.sound);
}
