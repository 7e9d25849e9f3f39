/*
 * Uploads days of progress and reads them back. A batch is checked before it is sent, so an
 * invalid one fails here with the names of its fields.
 */
import type { z } from 'zod';
import { ApiError } from './api-error';
import {
  myProgress,
  type ProgressEntry,
  progressBatch,
  progressPostResult,
} from './progress-schemas';
import { type DayRange, rangeQuery } from './range';
import { type CallOptions, type OwnedCallOptions, request } from './request';

function fieldsOf(issue: z.core.$ZodIssue): string[] {
  // The path of such an issue leads to the object, not to the unknown key.
  if (issue.code === 'unrecognized_keys') return issue.keys;
  // The path [0, 'steps'] becomes `0.steps`; an issue with the list itself has an empty path.
  return [issue.path.join('.') || 'days'];
}

export async function postProgress(days: ProgressEntry[], options: OwnedCallOptions) {
  const batch = progressBatch.safeParse(days);
  if (!batch.success) {
    // A key that is wrong on several days is named once.
    const fields = [...new Set(batch.error.issues.flatMap(fieldsOf))];
    throw new ApiError('invalidRequest', undefined, { details: { fields } });
  }
  const body = { days: batch.data };
  return request('/progress', { ...options, schema: progressPostResult, method: 'POST', body });
}

/** Not used by a screen yet. */
export function getMyProgress(range?: DayRange, options?: CallOptions) {
  return request(`/me/progress${rangeQuery(range)}`, { ...options, schema: myProgress });
}
