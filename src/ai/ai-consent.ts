import { storedSecret } from '@/api/stored-secret';

export const AI_CONSENT_KEY = 'ovra.ai.consent.gemini-meal.v3';

const stored = storedSecret(AI_CONSENT_KEY);

/** The person's newest choice decides, whatever the storage does. Undefined: not read yet. */
let granted: boolean | undefined;

/** Whether photos of meals and names of foods may be sent to be estimated. */
export async function readAiConsent(): Promise<boolean> {
  if (granted !== undefined) return granted;
  const kept = await stored.read();
  // Someone may have chosen meanwhile.
  granted ??= kept === 'granted';
  return granted;
}

/** False when the choice could not be stored: it then holds only as long as the process. */
export function setAiConsent(choice: boolean): Promise<boolean> {
  granted = choice;
  return stored.write(choice ? 'granted' : null);
}

/** Whose choice it is. Undefined: nobody has signed in or out since the application started. */
let chooser: string | null | undefined;

/** One person's consent is not the next one's: whoever signs in on this phone is asked anew. */
export async function handOverAiConsent(ownerId: string | null): Promise<void> {
  const isOthers = ownerId === null || (chooser !== undefined && chooser !== ownerId);
  chooser = ownerId;
  if (isOthers) await setAiConsent(false);
}
