import { expect, test } from 'vitest';
import { facebookNativeReturnStatus, googleNativeReturnStatus } from './return-address';

test.each([
  { address: 'ovra://auth/google?status=complete', status: 'complete' },
  { address: 'ovra://auth/google?status=cancelled', status: 'cancelled' },
  { address: 'ovra://auth/google?status=done', status: null },
  { address: 'ovra://auth/google', status: null },
  { address: 'ovra://auth/google?status=complete&status=complete', status: null },
  { address: 'ovra://auth/google?status=complete&token=1', status: null },
  { address: 'ovra://auth/google/more?status=complete', status: null },
  { address: 'ovra://other/google?status=complete', status: null },
  { address: 'https://auth/google?status=complete', status: null },
  { address: 'no address', status: null },
])('reads the status $status from $address', ({ address, status }) => {
  expect(googleNativeReturnStatus(address)).toBe(status);
});

test('accepts only the address of the same provider', () => {
  expect(facebookNativeReturnStatus('ovra://auth/facebook?status=failed')).toBe('failed');
  expect(facebookNativeReturnStatus('ovra://auth/google?status=complete')).toBe(null);
});
