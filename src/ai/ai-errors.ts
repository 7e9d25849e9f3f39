import { he, type Strings } from '@/i18n/he';

/** Why there is no result. Each reason is also the address of its text in the dictionary. */
export type AiReasonKey =
  `ai.error.${keyof Strings['ai']['error']}` | 'productAccess.inputTooLarge';

export function textForAiReason(reason: AiReasonKey): string {
  const texts: Record<AiReasonKey, string> = {
    'productAccess.inputTooLarge': he.productAccess.inputTooLarge,
    'ai.error.unavailable': he.ai.error.unavailable,
    'ai.error.signIn': he.ai.error.signIn,
    'ai.error.noFood': he.ai.error.noFood,
    'ai.error.image': he.ai.error.image,
    'ai.error.consentRequired': he.ai.error.consentRequired,
    'ai.error.timeout': he.ai.error.timeout,
    'ai.error.offline': he.ai.error.offline,
    'ai.error.server': he.ai.error.server,
    'ai.error.rateLimited': he.ai.error.rateLimited,
    'ai.error.schema': he.ai.error.schema,
    'ai.error.macroMismatch': he.ai.error.macroMismatch,
    'ai.error.fakeDatabaseId': he.ai.error.fakeDatabaseId,
    'ai.error.numberNotFromRules': he.ai.error.numberNotFromRules,
    'ai.error.medicalAdvice': he.ai.error.medicalAdvice,
    'ai.error.forbiddenField': he.ai.error.forbiddenField,
    'ai.error.notesTooLong': he.ai.error.notesTooLong,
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
