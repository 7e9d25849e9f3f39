import { he, type Strings } from '@/i18n/he';

/** The reason of a failure, which is also the path of its text in the dictionary. */
export type AiReasonKey =
  `ai.error.${keyof Strings['ai']['error']}` | 'productAccess.inputTooLarge';

const texts = new Map<AiReasonKey, string>([
  ...Object.entries(he.ai.error).map(
    ([name, text]) => [`ai.error.${name}` as AiReasonKey, text] as const,
  ),
  ['productAccess.inputTooLarge', he.productAccess.inputTooLarge],
]);

export const textForAiReason = (reason: AiReasonKey) => texts.get(reason) ?? he.ai.error.server;

/** The service gave no result. */
export class AiUnavailableError extends Error {
  override readonly name = 'AiUnavailableError';
  readonly reasonKey: AiReasonKey;

  constructor(reasonKey: AiReasonKey) {
    super(reasonKey);
    this.reasonKey = reasonKey;
  }
}

/** A request or a reply did not pass validation. */
export class AiValidationError extends Error {
  override readonly name = 'AiValidationError';
  readonly reasonKey: AiReasonKey;
  /** For debugging; never shown. */
  readonly details: string;

  constructor(reasonKey: AiReasonKey, details: string) {
    super(details);
    this.reasonKey = reasonKey;
    this.details = details;
  }
}

/** The reason of any thrown error. */
export const aiReasonOf = (error: unknown): AiReasonKey =>
  error instanceof AiUnavailableError || error instanceof AiValidationError
    ? error.reasonKey
    : 'ai.error.server';

/** Has the same name as the AbortError of `fetch`, by which callers recognise both. */
export function abortError(message: string): Error {
  return Object.assign(new Error(message), { name: 'AbortError' });
}
