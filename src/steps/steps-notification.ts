import { formatNumber, formatPercent } from '@/i18n/format';
import { he } from '@/i18n/he';
import { STEPS_CHANNEL } from '@/permissions/notification-permission';
import { persistentNotification } from '@/platform/notifications/persistent-notification';

export type StepsNotification = {
  steps: number;
  target: number;
  /** Where the steps come from. */
  sourceNote: string | null;
  /** Then it says only that there is something to see in the application. */
  hideContentOnLockScreen: boolean;
  /** The end of their day: from then on the number would be wrong. */
  until: Date;
};

const notification = persistentNotification({
  id: 'ovra-steps-today',
  channel: STEPS_CHANNEL,
});

function bodyOf({ steps, target, sourceNote, hideContentOnLockScreen }: StepsNotification): string {
  if (hideContentOnLockScreen) return he.health.stepsNotificationPrivate;
  const ratio = target > 0 ? Math.min(1, steps / target) : 0;
  return [
    `${formatNumber(steps)} ${he.common.of} ${formatNumber(target)}`,
    formatPercent(ratio),
    ...(sourceNote ? [sourceNote] : []),
  ].join(' · ');
}

/** Wherever the application runs, it can show them. */
export const stepsNotificationSupported = () => true;

/** Shows today's steps; shown again, they are replaced. */
export function showStepsNotification(input: StepsNotification, isCurrent = () => true) {
  return notification.show(
    {
      title: he.health.stepsNotificationTitle,
      body: bodyOf(input),
      data: { until: input.until.toISOString() },
    },
    () => input.until > new Date() && isCurrent(),
  );
}

export const hideStepsNotification = notification.hide;

/**
 * Takes away what is left of an earlier day. Whatever else fails then, the phone never shows
 * yesterday's steps as today's.
 */
export const hideOutdatedSteps = () =>
  notification.hideIf(({ until }) => !(Date.parse(String(until)) > Date.now()));
