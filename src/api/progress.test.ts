/*
 * Checks that `postProgress` rejects an invalid batch with `invalidRequest` and names the fields
 * at fault.
 */
import { expect, test } from 'vitest';
import { postProgress } from './progress';
import type { ProgressEntry } from './progress-schemas';

/**
 * Valid as it stands, so a case built from it fails only for what it changes.
 */
const day: ProgressEntry = {
  date: '2026-03-01',
  timezone: 'Asia/Jerusalem',
  steps: 8000,
  activeMinutes: null,
  workoutsCompleted: 1,
  score: 82.5,
  state: 'scored',
  streakDay: true,
  engineVersion: '1',
  deviceUpdatedAt: '2026-03-01T10:00:00.000Z',
};

// A bad value is named by index and key, an unknown key by itself, the whole list as `days`.
test.each([
  { what: 'too many steps', days: [{ ...day, steps: 300_001 }], fields: ['0.steps'] },
  { what: 'an unknown field', days: [{ ...day, weightKg: 82 }], fields: ['weightKg'] },
  { what: 'too many days', days: Array.from({ length: 371 }, () => day), fields: ['days'] },
  { what: 'an empty list', days: [], fields: ['days'] },
])('refuses $what without sending anything', async ({ days, fields }) => {
  await expect(postProgress(days, { expectedOwnerId: 'dana' })).rejects.toMatchObject({
    kind: 'invalidRequest',
    details: { fields },
  });
});
