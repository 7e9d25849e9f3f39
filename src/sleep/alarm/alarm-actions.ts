import { z } from 'zod';
import {
  ALARM_ACTION,
  ALARM_DISMISS_ACTION_ID,
  ALARM_SNOOZE_ACTION_ID,
  isAlarmNotification,
} from '@/platform/night-module/alarm-ids';
import { notifications } from '@/platform/notifications';
import { isStillShown } from '@/platform/notifications/still-shown';
import type { NotificationAnswer } from '@/platform/notifications/types';
import { getStore } from '@/store/get-store';
import { loadNightModule } from '../night-module';
import { prepareAlarms, snoozeNotification } from './alarm-notification';
import { ALARM_SOUNDS, type AlarmSound } from './alarm-sounds';
import { rememberAlarmDismissal } from './dismissed-alarms';
import { alarmId } from './sleep-alarms';

/** A pressed button of an alarm's notification. */
export type SleepAlarmAction = {
  kind: 'snooze' | 'dismiss';
  ownerId: string;
  alarmId: string;
  notificationId: string;
  sound?: AlarmSound;
  /** The native module has already done what the button says. */
  nativeHandled?: true;
};

const sleepAlarmNotificationData = z.object({
  ovraAction: z.literal(ALARM_ACTION),
  ownerId: z.string().min(1),
  alarmId,
  alarmSound: z.enum(ALARM_SOUNDS).optional().catch(undefined),
  ovraNativeActionHandled: z.literal(true).optional().catch(undefined),
});

const KINDS: Record<string, SleepAlarmAction['kind']> = {
  [ALARM_SNOOZE_ACTION_ID]: 'snooze',
  [ALARM_DISMISS_ACTION_ID]: 'dismiss',
};

/** Null unless the snooze or the dismiss button of an alarm was pressed. */
function sleepAlarmActionFromResponse(answer: NotificationAnswer): SleepAlarmAction | null {
  const kind = KINDS[answer.actionId];
  const { data } = sleepAlarmNotificationData.safeParse(answer.data);
  if (!kind || !data || !isAlarmNotification(answer.notificationId)) return null;
  return {
    kind,
    ownerId: data.ownerId,
    alarmId: data.alarmId,
    notificationId: answer.notificationId,
    ...(data.alarmSound && { sound: data.alarmSound }),
    ...(data.ovraNativeActionHandled && { nativeHandled: true }),
  };
}

/** Calls the listener for each press while the application runs. Returns the unsubscribe function. */
export function listenForSleepAlarmActions(listener: (action: SleepAlarmAction) => void) {
  return notifications.onAnswer((answer) => {
    const action = sleepAlarmActionFromResponse(answer);
    if (action) listener(action);
  });
}

/**
 * Does what the pressed button says. Android may have started the process for this press alone,
 * before any session is loaded, so the current owner is read from the native module.
 */
export async function processSleepAlarmAction(
  answer: NotificationAnswer,
): Promise<'ignored' | 'dismissed' | 'snoozed'> {
  const action = sleepAlarmActionFromResponse(answer);
  if (!action) return 'ignored';
  const { ownerId, alarmId, sound = 'pulse' } = action;
  const module = await loadNightModule();
  const owner = module?.getAlarmOwnerAsync ? await module.getAlarmOwnerAsync() : ownerId;
  if (owner !== ownerId) return 'ignored';

  await notifications.dismiss(action.notificationId);
  if (action.kind === 'dismiss') {
    // Otherwise the smart alarm of a night that is still measured would ring again.
    const at = answer.deliveredAt ?? Date.now();
    await rememberAlarmDismissal(await getStore(), ownerId, alarmId, at);
    return 'dismissed';
  }
  if (action.nativeHandled) return 'snoozed';
  await prepareAlarms([sound]);
  await notifications.schedule(snoozeNotification({ ownerId, alarmId, sound }));
  return 'snoozed';
}

/** Handles a press while the application is open: the phone then doesn't run the background task. */
export async function processForegroundSleepAlarmAction(answer: NotificationAnswer) {
  if (answer.actionId === ALARM_SNOOZE_ACTION_ID && !(await isStillShown(answer))) return;
  await processSleepAlarmAction(answer);
}
