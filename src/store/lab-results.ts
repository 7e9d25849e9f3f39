import type { LabResultRow } from './tables/labs';
import type { Store } from './types';

export type LabResultRecord = Omit<LabResultRow, 'rawName' | 'page'> & {
  reportVersion: number;
  reviewStatus: string;
};

export async function getLabResults(store: Store, ownerId: string): Promise<LabResultRecord[]> {
  const rows = await store.all('lab_result', { where: { ownerId } });
  return rows.map(({ rawName: _rawName, page: _page, ...result }) => ({
    ...result,
    reportVersion: result.reportVersion ?? 1,
    reviewStatus: result.reviewStatus ?? 'draft',
  }));
}

type WantedResult = Pick<LabResultRecord, 'analyteId' | 'sampledAt' | 'originalValue'>;

/** A value with another unit or sign is a duplicate too. */
export function findDuplicate(
  results: readonly LabResultRecord[],
  wanted: WantedResult,
): LabResultRecord | undefined {
  return results.find(
    (result) =>
      result.analyteId === wanted.analyteId &&
      result.sampledAt === wanted.sampledAt &&
      result.originalValue === wanted.originalValue,
  );
}
