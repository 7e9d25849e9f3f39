import { DEFAULT_ACTION } from '../../notifications/types';
import { handleAlarmButton } from '../wake-alarms';
import { deliverAnswer } from './answers';
import { deliverNow } from './delivery';
import { change, read, without } from './state';

/** The notification tray: reads and presses notifications. */
export const tray = {
  /** Newest first. */
  entries: () =>
    read()
      .presented.map(({ id, content, deliveredAt }) => ({
        id,
        title: content.title,
        body: content.body,
        deliveredAt,
        sticky: content.sticky ?? false,
        buttons: read().categories[content.categoryId ?? ''] ?? [],
      }))
      .reverse(),

  /** Taps a notification, or one of its buttons. Resolves when the background tasks are done. */
  async press(id: string, buttonId = DEFAULT_ACTION) {
    const entry = read().presented.find((entry) => entry.id === id);
    if (!entry) throw new Error(`No notification ${id} is in the tray`);
    const { content, deliveredAt } = entry;
    const isTap = buttonId === DEFAULT_ACTION;
    const button = read().categories[content.categoryId ?? '']?.find(({ id }) => id === buttonId);
    if (!isTap && !button) throw new Error(`The notification ${id} has no button ${buttonId}`);

    if (isTap && !content.staysAfterTap) change({ presented: without(read().presented, id) });
    const data = content.data ?? {};
    const answer = { actionId: buttonId, notificationId: id, deliveredAt, data };
    await deliverAnswer(handleAlarmButton(answer), isTap || Boolean(button?.opensApp));
  },

  swipeAway(id: string) {
    change({
      presented: read().presented.filter((entry) => entry.id !== id || entry.content.sticky),
    });
  },

  /** Scheduled notifications, the next first. */
  scheduled: () =>
    read()
      .scheduled.map(({ id, content, dueAt }) => ({ id, title: content.title, dueAt }))
      .sort((one, other) => one.dueAt - other.dueAt),
  deliverNow,

  channels: () => read().channels.map(({ id, name, blocked }) => ({ id, name, blocked })),
  blockChannel(id: string, blocked: boolean) {
    const { channels } = read();
    change({
      channels: channels.map((channel) => (channel.id === id ? { ...channel, blocked } : channel)),
    });
  },
};
