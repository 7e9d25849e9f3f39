import { expect, test } from 'vitest';
import { smokingStatusFromFlags, withSmokingStatus } from './smoking-status';

test.each(['yes', 'no', 'unspecified'] as const)(
  'the answer "%s" takes the place of the last one, among the other flags',
  (status) => {
    const flags = withSmokingStatus(['pregnancy', 'smoker', 'nonSmoker', 'dialysis'], status);

    expect(smokingStatusFromFlags(flags)).toBe(status);
    expect(flags.slice(0, 2)).toEqual(['pregnancy', 'dialysis']);
  },
);
