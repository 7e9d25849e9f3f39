import { HEALTH_CONNECT_SOURCE_ID } from '@/store/step-source-choice';
import type { HealthSampleRow } from '@/store/tables/steps';

const WEEK_MS = 604_800_000;

type StoredSteps = Pick<HealthSampleRow, 'ownerId' | 'sourceId' | 'startAt' | 'value'>;

/** Health Connect can be connected and still have nothing to tell. */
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
