import { oneAtATime } from '../in-turn';
import { createLatestTask } from '../latest-task';
import { logFailure } from '../log-failure';
import { notifications } from '.';
import type {
  ActionButton,
  NotificationContent,
  NotificationData,
  NotificationRequest,
  Trigger,
} from './types';

type Options = {
  id: string;
  channel: { id: string; name: string };
  category?: { id: string; buttons: readonly ActionButton[] };
};

type Content = Pick<NotificationContent, 'title' | 'body' | 'data'>;

/**
 * A silent notification that stays in the tray until it is hidden. Showing it again replaces it. Calls
 * run in order, and `hide` cancels every `show` before it.
 */
export function persistentNotification({ id, channel, category }: Options) {
  const inTurn = oneAtATime();
  const shows = createLatestTask();
  let untilHidden = shows.start();

  async function prepare() {
    await notifications.setChannel({ ...channel, importance: 'low', sound: null });
    if (category) await notifications.setCategory(category.id, category.buttons);
  }

  const request = (content: Content, trigger: Trigger): NotificationRequest => ({
    id,
    content: {
      ...content,
      channelId: channel.id,
      ...(category && { categoryId: category.id }),
      priority: 'low',
      sticky: true,
      staysAfterTap: true,
    },
    trigger,
  });

  async function remove() {
    await notifications.dismiss(id);
    await notifications.cancel(id);
  }

  return {
    /** Requests the permission if it is missing. */
    async enable(): Promise<'granted' | 'denied' | 'unsupported'> {
      try {
        if (!(await notifications.isAvailable())) return 'unsupported';
        // Android shows the dialog only if the application has a channel.
        await prepare();
        const { granted } = await notifications.readPermission();
        return granted || (await notifications.requestPermission()).granted ? 'granted' : 'denied';
      } catch (reason) {
        logFailure(`requesting the permission for the notification ${id}`)(reason);
        return 'denied';
      }
    },

    /** At `next.at` its content replaces this one, also while the application is closed. */
    show(
      content: Content,
      signal?: AbortSignal,
      next?: { content: Content; at: Date },
    ): Promise<'shown' | 'no-permission' | 'unsupported' | 'failed'> {
      const hidden = untilHidden;
      const isWanted = () => !hidden.aborted && !signal?.aborted;

      return inTurn(async () => {
        if (!(await notifications.isAvailable())) return 'unsupported';
        try {
          const { granted } = await notifications.readPermission();
          if (!isWanted()) return 'failed';
          if (!granted) return 'no-permission';
          await prepare();
          if (!isWanted()) return 'failed';
          await notifications.schedule(request(content, { kind: 'now' }));
          if (next)
            await notifications.schedule(request(next.content, { kind: 'at', instant: next.at }));
          if (isWanted()) return 'shown';
          await remove();
          return 'failed';
        } catch (reason) {
          logFailure(`showing the notification ${id}`)(reason);
          return 'failed';
        }
      });
    },

    async hide(): Promise<void> {
      untilHidden = shows.start();
      await inTurn(remove).catch(logFailure(`hiding the notification ${id}`));
    },

    /** Hides a notification that an earlier process has shown, if its data is outdated. */
    async hideIf(isOutdated: (data: NotificationData) => boolean): Promise<void> {
      await inTurn(async () => {
        const entries = [
          ...(await notifications.presented()),
          ...(await notifications.scheduled()),
        ];
        if (entries.some((entry) => entry.id === id && isOutdated(entry.data))) {
          await remove();
        }
      }).catch(logFailure(`hiding the notification ${id}`));
    },
  };
}
