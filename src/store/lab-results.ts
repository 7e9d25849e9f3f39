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

type WantedResult = Pick<LabResultRecord, 'analyteId' | 'sampledAt' | 'originalValue'> &
  Partial<Pick<LabResultRecord, 'sign' | 'normalizedValue' | 'originalUnit'>>;

/** Not the unit, if it is known: it may be spelled differently when a report is entered twice. */
const amountOf = ({ normalizedValue, originalUnit }: Partial<LabResultRecord>) =>
  normalizedValue ?? originalUnit?.toLowerCase();

/** A value with another sign or amount is not a duplicate: it may correct the stored one. */
export function findDuplicate(
  results: readonly LabResultRecord[],
  wanted: WantedResult,
): LabResultRecord | undefined {
  return results.find(
    (result) =>
      result.analyteId === wanted.analyteId &&
      result.sampledAt === wanted.sampledAt &&
      result.originalValue === wanted.originalValue &&
      (wanted.sign === undefined || result.sign === wanted.sign) &&
      (wanted.normalizedValue === undefined || amountOf(result) === amountOf(wanted)),
  );
}
