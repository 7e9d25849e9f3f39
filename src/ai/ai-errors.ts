import { he, type Strings } from '@/i18n/he';

/** Why there is no result. Each reason is also the address of its text in the dictionary. */
export type AiReasonKey =
  `ai.error.${keyof Strings['ai']['error']}` | 'productAccess.inputTooLarge';

const texts = new Map<AiReasonKey, string>([
  ...Object.entries(he.ai.error).map(
    ([name, text]) => [`ai.error.${name}` as AiReasonKey, text] as const,
  ),
  ['productAccess.inputTooLarge', he.productAccess.inputTooLarge],
]);

export const textForAiReason = (reason: AiReasonKey) => texts.get(reason) ?? he.ai.error.server;

/** No result was obtained. */
export class AiUnavailableError extends Error {
  override readonly name = 'AiUnavailableError';
  readonly reasonKey: AiReasonKey;

  constructor(reasonKey: AiReasonKey) {
    super(reasonKey);
    this.reasonKey = reasonKey;
  }
}

/** A request was refused before it was sent, or an answer after it had come. */
export class AiValidationError extends Error {
  override readonly name = 'AiValidationError';
  readonly reasonKey: AiReasonKey;
  /** For whoever looks for the fault; never shown. */
  readonly details: string;

  constructor(reasonKey: AiReasonKey, details: string) {
    super(details);
    this.reasonKey = reasonKey;
    this.details = details;
  }
}

/** Why an estimate failed, whatever was thrown. */
export const aiReasonOf = (error: unknown): AiReasonKey =>
  error instanceof AiUnavailableError || error instanceof AiValidationError
    ? error.reasonKey
    : 'ai.error.server';

/** Callers know it by its name, as they know the platform's own. */
export function abortError(message: string): Error {
  return Object.assign(new Error(message), { name: 'AbortError' });
}
