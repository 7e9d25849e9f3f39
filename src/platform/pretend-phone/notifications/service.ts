import { dequal } from 'dequal';
import type { Notifications, Trigger } from '../../notifications/types';
import { endSuppression } from '../alarm-ring';
import { answerOf, readPermission, requestPermission } from '../permissions';
import { clearLastAnswer, lastAnswer, listeners, tasks } from './answers';
import { deliverDue, present } from './delivery';
import { nextTime } from './next-time';
import { asScheduled, change, read, type Scheduled, withEntry, without } from './state';

function dueOf(trigger: Exclude<Trigger, { kind: 'now' }>): Pick<Scheduled, 'dueAt' | 'repeats'> {
  switch (trigger.kind) {
    case 'after':
      return { dueAt: Date.now() + trigger.seconds * 1000, repeats: null };
    case 'at':
      return { dueAt: trigger.instant.getTime(), repeats: null };
    default: {
      const { kind: _, ...repeats } = trigger;
      return { dueAt: nextTime(repeats, new Date()).getTime(), repeats };
    }
  }
}

/** Android's limit for an application. */
const MAX_ALARMS = 500;

/** The browser's implementation of `notifications`. */
export const notificationService: Notifications = {
  isAvailable: async () => true,
  readPermission: async () => answerOf(readPermission('notifications')),
  requestPermission: async () => answerOf(requestPermission('notifications')),

  async setChannel({ id, name, importance, sound = 'default' }) {
    const { channels } = read();
    const blocked = channels.find((channel) => channel.id === id)?.blocked ?? false;
    change({ channels: withEntry(channels, { id, name, importance, sound, blocked }) });
  },
  async getChannel(id) {
    const channel = read().channels.find((channel) => channel.id === id);
    if (!channel) return null;
    const { importance, sound, blocked } = channel;
    return { id, importance: blocked ? 'none' : importance, sound };
  },
  async setCategory(id, buttons) {
    change({ categories: { ...read().categories, [id]: [...buttons] } });
  },

  async schedule({ id, content, trigger }) {
    if (trigger.kind === 'now') {
      present({ id, content, deliveredAt: Date.now() });
      return;
    }
    const planned = asScheduled({ id, content, ...dueOf(trigger) });
    const { scheduled } = read();
    const before = scheduled.find((entry) => entry.id === id);
    // Avoids writing the whole state to local storage again.
    if (dequal(before, planned)) return;
    if (!before && scheduled.length >= MAX_ALARMS) throw new Error('Too many alarms');
    if (before && before.dueAt !== planned.dueAt) endSuppression(planned);
    change({ scheduled: withEntry(scheduled, planned) });
    deliverDue();
  },
  scheduled: async () =>
    read().scheduled.map(({ id, content }) => ({ id, data: content.data ?? {} })),
  presented: async () =>
    read().presented.map(({ id, content, deliveredAt }) => ({
      id,
      data: content.data ?? {},
      deliveredAt,
    })),
  async cancel(id) {
    change({ scheduled: without(read().scheduled, id) });
  },
  async dismiss(id) {
    change({ presented: without(read().presented, id) });
  },

  onAnswer(listener) {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
  lastAnswer: async () => lastAnswer(),
  clearLastAnswer: async () => clearLastAnswer(),
  answerInBackground(taskName, handle) {
    if (!tasks.has(taskName)) tasks.set(taskName, handle);
  },
};
