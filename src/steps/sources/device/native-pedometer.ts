/*
 * Reads step counts from the phone's pedometer, which may be absent. Status and permission answers
 * are reduced to the app's own words, with failures read as missing, unasked or denied.
 * `readSamples` makes one sample for each day with steps, cut to the remembered seven days, while
 * `readStepsWindow` refuses a window that begins before them. Nothing is cached, so each call asks
 * the pedometer again.
 */
import { logFailure } from '@/platform/log-failure';
import type { Pedometer } from '@/platform/step-sensors/types';
import { DAY_MS } from '@/platform/time-units';
import { type DateKey, endOfZonedDay, rangeDays, startOfZonedDay } from '@/store/days';
import { stepCount, validStepsWindow } from '../../steps-window';
import type { HealthSample, HealthSource, PermissionWord } from '../../types';

export const DEVICE_HISTORY_DAYS = 7;
const HISTORY_MS = DEVICE_HISTORY_DAYS * DAY_MS;

export const DEVICE_PEDOMETER_SOURCE: HealthSource = {
  sourceId: 'ovra.device.pedometer',
  kind: 'phone',
  displayName: 'מונה הצעדים של המכשיר',
  version: '1',
};

const WORDS = { granted: 'granted', denied: 'denied', undetermined: 'not-requested' } as const;

/** A phone's pedometer, which keeps the steps of the last seven days. */
export class NativePedometer {
  constructor(private readonly pedometer: Pedometer | null) {}

  async status(): Promise<{ available: boolean; permission: PermissionWord }> {
    // No pedometer, a negative answer and a failing check all end here, so the permission is never
    // read without a working pedometer.
    if (!(await this.pedometer?.isAvailable().catch(() => false))) {
      return { available: false, permission: 'not-applicable' };
    }
    const permission = await this.pedometer?.readPermission().catch(() => 'undetermined' as const);
    return { available: true, permission: WORDS[permission ?? 'undetermined'] };
  }

  async requestPermission(): Promise<PermissionWord> {
    if (!(await this.status()).available) return 'not-applicable';
    return (await this.pedometer?.requestPermission().catch(() => 'denied' as const)) ?? 'denied';
  }

  async readStepsWindow(start: Date, end: Date): Promise<number | null> {
    // A window that begins too early gives null instead of the count of its remembered part, which
    // would look like a complete but low number.
    const isRemembered = start.getTime() >= Date.now() - HISTORY_MS;
    if (!isRemembered || !validStepsWindow({ start, end })) return null;
    if ((await this.status()).permission !== 'granted') return null;
    return stepCount((await this.pedometer?.countSteps(start, end)) ?? null);
  }

  async readSamples(
    ownerId: string,
    from: DateKey,
    to: DateKey,
    timeZone: string,
  ): Promise<HealthSample[]> {
    // Read once, so that all days of a call are cut at the same moment.
    const now = Date.now();
    const samples: HealthSample[] = [];
    for (const day of rangeDays(from, to)) {
      // At noon on 10 March, the day of 3 March starts at noon instead of midnight, and today ends
      // now.
      const start = Math.max(startOfZonedDay(day, timeZone).getTime(), now - HISTORY_MS);
      const end = Math.min(endOfZonedDay(day, timeZone).getTime(), now);
      // Cutting leaves nothing of a day that is forgotten or still to come.
      if (start >= end) continue;
      // A failure costs just this day: it is logged, counts as 0 and is skipped below, and the
      // loop goes on.
      const counted = await this.pedometer
        ?.countSteps(new Date(start), new Date(end))
        .catch(logFailure('counting the steps of a day'));
      const value = Math.round(counted ?? 0);
      // Written this way round so that NaN is skipped as well.
      if (!(value > 0)) continue;
      // The id stays the same for a day while the revision follows the count: 24 steps give
      // revision 25, and more steps later in the day a higher one.
      samples.push({
        id: `device-steps-${day}`,
        ownerId,
        metric: 'steps',
        sourceRecordId: day,
        source: DEVICE_PEDOMETER_SOURCE,
        startAt: new Date(start).toISOString(),
        endAt: new Date(end).toISOString(),
        value,
        unit: 'count',
        receivedAt: new Date(now).toISOString(),
        revision: value + 1,
      });
    }
    return samples;
  }

  watch(onChange: () => void): () => void {
    return this.pedometer?.watch(onChange) ?? (() => undefined);
  }
}
