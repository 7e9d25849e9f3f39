import type { SessionHandover } from '@/auth/account-followers';
import { handOverQuickActions } from '@/habits/quick-actions/hand-over';
import { setSupplementReminderOwner } from '@/habits/supplements/reminder-owner';
import { stopStepTrackingSession } from '@/health/step-tracking';
import { handOverAiConsent } from '@/nutrition/ai-consent';
import { setSleepAlarmNotificationOwner } from '@/sleep/alarm/alarm-owner';
import { pauseNativeSleepTracking } from '@/sleep/native-sleep';
import { endNightRecordings } from '@/sleep/night/night-recording';

/**
 * What ends, or goes to the next account, when somebody signs in or out. A feature adds a line;
 * recordings come before what reminds, in the order in which they must end.
 */
export const sessionHandover: SessionHandover = [
  { handOver: handOverAiConsent },
  { stop: stopStepTrackingSession },
  { stop: () => endNightRecordings() },
  { stop: pauseNativeSleepTracking, handOver: setSleepAlarmNotificationOwner },
  { handOver: handOverQuickActions },
  { handOver: setSupplementReminderOwner },
];
