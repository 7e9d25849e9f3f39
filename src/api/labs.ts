import { ApiError } from './api-error';
import { LAB_CONSENT, type LabDocument, labAiStatus, labExtraction } from './lab-schemas';
import { type CallOptions, request } from './request';

/** Reading a whole document takes the service a while. */
const EXTRACTION_TIMEOUT_MS = 55_000;

export function getLabAiStatus(options?: CallOptions) {
  return request('/ai/lab-status', { ...options, schema: labAiStatus });
}

export async function postLabExtraction(
  { documentRef, locale }: LabDocument,
  options: { signal?: AbortSignal; expectedOwnerId: string; isCurrent: () => boolean },
) {
  const { signal, expectedOwnerId, isCurrent } = options;
  if (!expectedOwnerId || !isCurrent()) throw new ApiError('cancelled');
  return request('/ai/lab-extract', {
    schema: labExtraction,
    method: 'POST',
    body: { documentRef, locale },
    extraHeaders: { [LAB_CONSENT.header]: LAB_CONSENT.version },
    expectedOwnerId,
    beforeDispatch: isCurrent,
    timeoutMs: EXTRACTION_TIMEOUT_MS,
    signal,
  });
}
