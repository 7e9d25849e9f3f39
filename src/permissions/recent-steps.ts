import { DAY_MS } from '@/platform/time-units';
import { HEALTH_CONNECT_SOURCE_ID } from '@/store/step-source-choice';
import type { HealthSampleRow } from '@/store/tables/steps';

const WEEK_MS = 7 * DAY_MS;

type StoredSteps = Pick<HealthSampleRow, 'ownerId' | 'sourceId' | 'startAt' | 'value'>;

/** Whether Health Connect has returned steps in the last week. It may be connected but empty. */
export function hasRecentHealthConnectSteps(
  rows: readonly StoredSteps[],
  ownerId: string,
  now = new Date(),
): boolean {
  const weekAgo = new Date(now.getTime() - WEEK_MS).toISOString();
  return rows.some(
    (row) =>
      row.ownerId === ownerId &&
      row.sourceId === HEALTH_CONNECT_SOURCE_ID &&
      row.startAt >= weekAgo &&
      row.value > 0,
  );
}
