import { useEffect, useSyncExternalStore } from 'react';
import { storedSecret } from '@/api/stored-secret';

export const AI_CONSENT_KEY = 'ovra.ai.consent.gemini-meal.v3';

const storedConsent = storedSecret(AI_CONSENT_KEY);

type AiConsent = {
  isGranted: boolean;
  /** False if the choice could not be stored, and is valid only until the application is closed. */
  isStored: boolean;
};

/** The latest choice. Undefined until it is first read. */
let latest: AiConsent | undefined;
const listeners = new Set<() => void>();

function update(consent: AiConsent): AiConsent {
  latest = consent;
  for (const listener of listeners) listener();
  return consent;
}

/** Whether meal photos and food names may be sent to the AI service. */
export async function readAiConsent(): Promise<boolean> {
  if (latest) return latest.isGranted;
  const value = await storedConsent.read();
  // `setAiConsent` may have been called in the meantime.
  return (latest ?? update({ isGranted: value === 'granted', isStored: true })).isGranted;
}

/** Takes effect at once. Resolves with false if the choice was not stored. */
export async function setAiConsent(isGranted: boolean): Promise<boolean> {
  const choice = update({ isGranted, isStored: true });
  const isStored = await storedConsent.write(isGranted ? 'granted' : null);
  if (latest === choice) update({ isGranted, isStored });
  return isStored;
}

function subscribe(listener: () => void) {
  listeners.add(listener);
  return () => listeners.delete(listener);
}

/** The latest choice, wherever it was made. Undefined until it is read. */
export function useAiConsent(): AiConsent | undefined {
  useEffect(() => void readAiConsent(), []);
  return useSyncExternalStore(subscribe, () => latest);
}
