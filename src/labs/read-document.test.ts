import { expect, test, vi } from 'vitest';
import { ApiError } from '@/api/api-error';
import { he } from '@/i18n/he';
import { files } from '@/platform/files';
import { pictures } from '@/platform/pictures';
import { documentToSend, ReadingError, readingFailure } from './read-document';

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
  expect(readingFailure(error)).toBe(says);
});

test.each([
  { name: 'report.pdf', sizeBytes: 900_000, sent: 'data:application/pdf;base64,as-it-is' },
  { name: 'report.pdf', sizeBytes: 5_000_000, sent: 'aiTooLarge' },
  { name: 'photo.jpg', sizeBytes: 900_000, sent: 'data:image/jpeg;base64,drawn-anew' },
  { name: 'photo.png', sizeBytes: 5_000_000, sent: 'aiTooLarge' },
])('$name with $sizeBytes bytes is sent as $sent', async ({ sent, ...file }) => {
  // Pictures are re-encoded, since the original can contain the location.
  vi.spyOn(files, 'readBase64').mockResolvedValue('as-it-is');
  vi.spyOn(pictures, 'smallJpeg').mockResolvedValue('drawn-anew');
  const document = documentToSend({ ...file, uri: 'file:///report', mimeType: null });
  expect(await document.catch((error: ReadingError) => error.problem)).toBe(sent);
});
