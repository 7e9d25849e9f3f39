import type { SessionHandover } from '@/auth/session-provider';
import { stopStepTrackingSession } from '@/health/step-tracking';

const nothingYet = async () => undefined;

/** What ends, or goes to the next account, when somebody signs in or out. */
export const sessionHandover: SessionHandover = {
  stopSteps: stopStepTrackingSession,
  pauseNight: nothingYet,
  handOverAlarms: nothingYet,
  handOverReminders: nothingYet,
};
