import { expect, test } from 'vitest';
import { ApiError } from '@/api/api-error';
import { he } from '@/i18n/he';
import { ReadingError, readingFailure } from './read-document';

const { labs, productAccess } = he;
const refused = (status: number, reasonKey?: string) =>
  new ApiError(status === 429 ? 'rateLimited' : 'client', '', { status, details: { reasonKey } });

test.each([
  { error: refused(422, 'lab.ai.noResults'), says: labs.aiNoResults },
  { error: refused(502, 'lab.ai.schema'), says: labs.aiInvalidResult },
  { error: refused(413, 'lab.ai.inputTooLarge'), says: productAccess.inputTooLarge },
  { error: refused(413), says: labs.aiUploadTooLarge },
  { error: refused(429), says: labs.aiRateLimited },
  { error: refused(402), says: labs.aiFailed },
  { error: new ApiError('timeout'), says: labs.aiTimeout },
  { error: new ApiError('offline'), says: labs.aiOffline },
  { error: new ReadingError('aiTooLarge'), says: labs.aiTooLarge },
  { error: new Error('?'), says: labs.aiFailed },
])('$error: $says', ({ error, says }) => {
  expect(readingFailure(error, he)).toBe(says);
});
