import { LAB_CONSENT, type LabDocument, labAiStatus, labExtraction } from './lab-schemas';
import { type CallOptions, type GuardedCallOptions, request } from './request';

/** The service needs long for a whole document. */
const EXTRACTION_TIMEOUT_MS = 55_000;

export function getLabAiStatus(options?: CallOptions) {
  return request('/ai/lab-status', { ...options, schema: labAiStatus });
}

export function postLabExtraction(
  { documentRef, locale }: LabDocument,
  options: GuardedCallOptions,
) {
  return request('/ai/lab-extract', {
    timeoutMs: EXTRACTION_TIMEOUT_MS,
    ...options,
    beforeDispatch: options.isCurrent,
    schema: labExtraction,
    method: 'POST',
    body: { documentRef, locale },
    extraHeaders: { [LAB_CONSENT.header]: LAB_CONSENT.version },
  });
}
