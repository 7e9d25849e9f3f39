import type { Strings } from '@/i18n/he';

/** Why there is no result. Each reason is also the address of its text in the dictionary. */
export type AiReasonKey =
  `ai.error.${keyof Strings['ai']['error']}` | 'productAccess.inputTooLarge';

export function textForAiReason(strings: Strings, reason: AiReasonKey): string {
  const texts: Record<AiReasonKey, string> = {
    'productAccess.inputTooLarge': strings.productAccess.inputTooLarge,
    'ai.error.unavailable': strings.ai.error.unavailable,
    'ai.error.signIn': strings.ai.error.signIn,
    'ai.error.noFood': strings.ai.error.noFood,
    'ai.error.image': strings.ai.error.image,
    'ai.error.consentRequired': strings.ai.error.consentRequired,
    'ai.error.timeout': strings.ai.error.timeout,
    'ai.error.offline': strings.ai.error.offline,
    'ai.error.server': strings.ai.error.server,
    'ai.error.rateLimited': strings.ai.error.rateLimited,
    'ai.error.schema': strings.ai.error.schema,
    'ai.error.macroMismatch': strings.ai.error.macroMismatch,
    'ai.error.fakeDatabaseId': strings.ai.error.fakeDatabaseId,
    'ai.error.numberNotFromRules': strings.ai.error.numberNotFromRules,
    'ai.error.medicalAdvice': strings.ai.error.medicalAdvice,
    'ai.error.forbiddenField': strings.ai.error.forbiddenField,
    'ai.error.notesTooLong': strings.ai.error.notesTooLong,
  };
  return texts[reason];
}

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
