/**
 * How an alarm works. Its notifications are planned here, the phone rings them by itself, and in a
 * measured night the application may ring earlier.
 *
 * Planning: `alarm-schedule.ts` schedules a weekly notification for each weekday of an enabled alarm,
 * at start, on each return to the application and after each change of the list. `alarm-owner.ts`
 * removes the alarms of any other owner.
 *
 * Ringing at the set time: the phone, even when the application is closed. `AlarmNotificationsService`
 * in `modules/ringing-alarms/` shows the notification, which rings until it is answered or ten minutes
 * have passed. The native module decides whether it may ring (`AlarmRules` in `modules/ovra-sleep/`),
 * and rings itself while the phone is still locked after a restart (`AlarmReceiver`).
 *
 * Ringing earlier: `tonight/ring-when-due.ts` asks `wake-checker.ts` every half minute whether it is a
 * good moment to wake. Then `tonight/alarm-ringer.ts` rings with `play-alarm.ts`.
 *
 * Silencing: `alarm-occurrence.ts` tells the module that the alarm of this morning is done with, so
 * that the planned notification stays silent. An early ring without an answer silences nothing. An alarm
 * that is set anew rings whatever was answered before (`beginsAnew` in `next-alarm.ts`).
 *
 * Answering: for a button of the notification, the module stops the sound and plans the snooze. Then
 * `alarm-actions.ts` stores the dismissal, called by `alarm-task.ts` in the background and by the hook
 * below in the foreground, and `tonight/night-control.ts` ends the night. The buttons of the sleep
 * screen go to `tonight/night-alarm.ts`.
 */
import { useEffect } from 'react';
import { appState } from '@/platform/app-state';
import { nowAndOnReturn } from '@/platform/app-state/on-return';
import { logFailure } from '@/platform/log-failure';
import { notifications } from '@/platform/notifications';
import type { OwnerScope } from '@/screen/owner-scope';
import { processForegroundSleepAlarmAction } from './alarm-actions';
import { restoreSleepAlarmNotifications } from './alarm-schedule';

/**
 * Keeps the owner's alarms planned and handles the buttons of their notifications. Each return to the
 * application plans them again: the phone's clock, its time zone or a permission may have changed.
 */
export function useWakeAlarms({ store, ownerId, isDemo, signal, isEnabled }: OwnerScope) {
  const hasAlarms = isEnabled && !isDemo;
  useEffect(() => {
    if (!hasAlarms) return;
    const stopPlanning = nowAndOnReturn(() => {
      restoreSleepAlarmNotifications(store, ownerId, signal).catch(
        logFailure('planning the stored alarms'),
      );
    });
    const stopListening = notifications.onAnswer((answer) => {
      if (appState.current() === 'background') return;
      processForegroundSleepAlarmAction(answer).catch(
        logFailure('handling the button of an alarm'),
      );
    });
    return () => {
      stopPlanning();
      stopListening();
    };
  }, [hasAlarms, store, ownerId, signal]);
}
