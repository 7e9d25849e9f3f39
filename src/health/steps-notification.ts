import { formatNumber, formatPercent, he } from '@/i18n/format';
import { oneAtATime } from '@/platform/in-turn';
import { loadNotifications } from '@/platform/notifications/load';
import type { Notifications } from '@/platform/notifications/types';

export const STEPS_CHANNEL_ID = 'ovra-steps';
export const STEPS_NOTIFICATION_ID = 'ovra-steps-today';

export type StepsNotification = {
  steps: number;
  target: number;
  /** Where the steps come from. */
  sourceNote: string | null;
  /** The end of their day: from then on the number would be wrong. */
  until: Date;
};

const always = () => true;
const inTurn = oneAtATime();

/** Every hide voids the shows that were called before it. */
let hides = 0;

const createChannel = (service: Notifications) =>
  service.setChannel({
    id: STEPS_CHANNEL_ID,
    name: he.health.stepsChannelName,
    importance: 'low',
    sound: null,
  });

async function remove(service: Notifications) {
  await service.dismiss(STEPS_NOTIFICATION_ID);
  await service.cancel(STEPS_NOTIFICATION_ID);
}

function bodyOf({ steps, target, sourceNote }: StepsNotification): string {
  const ratio = target > 0 ? Math.min(1, steps / target) : 0;
  return [
    `${formatNumber(steps)} ${he.common.of} ${formatNumber(target)}`,
    formatPercent(ratio),
    ...(sourceNote ? [sourceNote] : []),
  ].join(' · ');
}

export function stepsNotificationSupported(): boolean {
  return true;
}

/** Shows today's steps; shown again, they are replaced. */
export function showStepsNotification(
  input: StepsNotification,
  isCurrent = always,
): Promise<'shown' | 'no-permission' | 'unsupported' | 'failed'> {
  const hidesBefore = hides;
  const isWanted = () => hidesBefore === hides && input.until > new Date() && isCurrent();

  return inTurn(async () => {
    const service = await loadNotifications();
    if (!service) return 'unsupported';
    try {
      const { granted } = await service.readPermission();
      if (!isWanted()) return 'failed';
      if (!granted) return 'no-permission';
      await createChannel(service);
      if (!isWanted()) return 'failed';
      await service.schedule({
        id: STEPS_NOTIFICATION_ID,
        content: {
          title: he.health.stepsNotificationTitle,
          body: bodyOf(input),
          data: { until: input.until.toISOString() },
          channelId: STEPS_CHANNEL_ID,
          priority: 'low',
          sticky: true,
          staysAfterTap: true,
        },
        trigger: { kind: 'now' },
      });
      if (isWanted()) return 'shown';
      await remove(service);
      return 'failed';
    } catch {
      return 'failed';
    }
  });
}

export async function hideStepsNotification(isCurrent = always): Promise<void> {
  if (!isCurrent()) return;
  hides += 1;
  await inTurn(async () => {
    const service = await loadNotifications();
    if (service && isCurrent()) await service.dismiss(STEPS_NOTIFICATION_ID);
    if (service && isCurrent()) await service.cancel(STEPS_NOTIFICATION_ID);
  }).catch(() => undefined);
}

/**
 * Takes away what is left of an earlier day. Whatever else fails then, the phone never shows
 * yesterday's steps as today's.
 */
export async function hideOutdatedSteps(): Promise<void> {
  await inTurn(async () => {
    const service = await loadNotifications();
    const entries = (await service?.presented()) ?? [];
    const shown = entries.find(({ id }) => id === STEPS_NOTIFICATION_ID);
    const lasts = Date.parse(String(shown?.data.until)) > Date.now();
    if (service && shown && !lasts) await service.dismiss(STEPS_NOTIFICATION_ID);
  }).catch(() => undefined);
}

/** Whether notifications are allowed now; asks when they are not yet. */
export async function requestStepsNotificationPermission(): Promise<boolean> {
  try {
    const service = await loadNotifications();
    if (!service) return false;
    await createChannel(service);
    if ((await service.readPermission()).granted) return true;
    return (await service.requestPermission()).granted;
  } catch {
    return false;
  }
}
