import { formatNumber, formatPercent } from '@/i18n/format';
import { he } from '@/i18n/he';
import { stepsNotification as notification } from '@/permissions/notification-permission';

export type StepsNotification = {
  steps: number;
  target: number;
  /** Name of the step source, shown after the numbers. */
  sourceNote: string | null;
  /** Replaces the numbers by a neutral text. */
  hideContentOnLockScreen: boolean;
  /** End of the day that the steps belong to. The neutral text replaces them then. */
  until: Date;
};

function bodyOf({ steps, target, sourceNote, hideContentOnLockScreen }: StepsNotification): string {
  if (hideContentOnLockScreen) return he.health.stepsNotificationPrivate;
  const ratio = target > 0 ? Math.min(1, steps / target) : 0;
  return [
    `${formatNumber(steps)} ${he.common.of} ${formatNumber(target)}`,
    formatPercent(ratio),
    ...(sourceNote ? [sourceNote] : []),
  ].join(' · ');
}

/** The browser has notifications too, through the pretend phone. Not used by a screen yet. */
export const stepsNotificationSupported = () => true;

/** Shows today's steps, replacing the previous notification. */
export async function showStepsNotification(input: StepsNotification, signal?: AbortSignal) {
  if (input.until <= new Date()) return 'failed';
  const title = he.health.stepsNotificationTitle;
  return notification.show({ title, body: bodyOf(input) }, signal, {
    content: { title, body: he.health.stepsNotificationPrivate },
    at: input.until,
  });
}

export const enableStepsNotification = notification.enable;

export const hideStepsNotification = notification.hide;
