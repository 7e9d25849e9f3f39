import { storedSecret } from '@/api/stored-secret';

export const AI_CONSENT_KEY = 'ovra.ai.consent.gemini-meal.v3';

const storedConsent = storedSecret(AI_CONSENT_KEY);

/** The latest choice, also if it could not be stored. Undefined until it is first read. */
let granted: boolean | undefined;

/** Whether meal photos and food names may be sent to the AI service. */
export async function readAiConsent(): Promise<boolean> {
  if (granted !== undefined) return granted;
  const value = await storedConsent.read();
  // `setAiConsent` may have been called in the meantime.
  granted ??= value === 'granted';
  return granted;
}

/** Resolves with false if the choice was not stored, and is valid only until the application is closed. */
export function setAiConsent(choice: boolean): Promise<boolean> {
  granted = choice;
  return storedConsent.write(choice ? 'granted' : null);
}
