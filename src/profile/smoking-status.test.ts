import { expect, test } from 'vitest';
import { smokingStatusFromFlags, withSmokingStatus } from './smoking-status';

test.each(['yes', 'no', 'unspecified'] as const)(
  'replaces the previous answer by "%s", and keeps the other flags',
  (status) => {
    const flags = withSmokingStatus(['pregnancy', 'smoker', 'nonSmoker', 'dialysis'], status);

    expect(smokingStatusFromFlags(flags)).toBe(status);
    expect(flags.slice(0, 2)).toEqual(['pregnancy', 'dialysis']);
  },
);
