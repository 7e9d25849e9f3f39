import { setAiConsent } from '@/ai/ai-consent';
import type { SessionHandover } from '@/auth/session-handover';
import { keepNotificationsOf } from '@/platform/notifications/plan';
import { handOverQuickActions } from '@/quick-actions/hand-over';
import { setSleepAlarmNotificationOwner } from '@/sleep/alarm/alarm-owner';
import { pauseNativeSleepTracking } from '@/sleep/night-module';
import { endNightRecordings } from '@/sleep/sound/night-recording';
import { stopStepTrackingSession } from '@/steps/step-tracking';
import { setSupplementReminderOwner } from '@/supplements/reminder-owner';

/**
 * What each feature stops or hands over to the next account at sign-in and sign-out. The steps run
 * in this order: recordings end before reminders.
 */
export const sessionHandover: SessionHandover = [
  { forget: () => setAiConsent(false) },
  { stop: stopStepTrackingSession },
  { stop: () => endNightRecordings() },
  { stop: pauseNativeSleepTracking, handOver: setSleepAlarmNotificationOwner },
  { handOver: handOverQuickActions },
  { handOver: setSupplementReminderOwner },
  { handOver: keepNotificationsOf },
];
