import { expect, test } from 'vitest';
import { ApiError } from '@/api/api-error';
import { he } from '@/i18n/he';
import {
  isValidEmail,
  messageForCodeError,
  messageForRequestError,
  normalizeCode,
  resendDelaySeconds,
} from './email-code';

const { errors } = he.auth;

test.each([
  { email: ' Dana@Example.com ', valid: true },
  { email: 'dana@mail.example.co.il', valid: true },
  { email: '', valid: false },
  { email: 'dana@example', valid: false },
  { email: 'dana@.example.com', valid: false },
  { email: 'dana levi@example.com', valid: false },
  { email: `${'a'.repeat(243)}@example.com`, valid: false },
])('accepts "$email" as an address: $valid', ({ email, valid }) => {
  expect(isValidEmail(email)).toBe(valid);
});

test('removes spaces, dashes and surplus digits of a pasted code', () => {
  expect(normalizeCode('123-4 56')).toBe('123456');
  expect(normalizeCode('12345678')).toBe('123456');
});

test.each([
  { value: 30.5, seconds: 31 },
  { value: 0, seconds: 0 },
  { value: 1000, seconds: 600 },
  { value: -5, seconds: 60 },
  { value: null, seconds: 60 },
])('allows a new code after $seconds seconds when the server says $value', ({ value, seconds }) => {
  expect(resendDelaySeconds(value)).toBe(seconds);
});

test.each([
  { error: new ApiError('client', undefined, { code: 'CODE_EXPIRED' }), text: errors.codeExpired },
  { error: new ApiError('client', undefined, { code: 'locked' }), text: errors.tooManyAttempts },
  { error: new ApiError('rateLimited'), text: errors.tooManyAttempts },
  { error: new ApiError('unauthorized'), text: errors.codeWrong },
  { error: new ApiError('timeout', undefined, { code: 'expired' }), text: errors.timeout },
  { error: new ApiError('server'), text: errors.server },
  { error: new Error('?'), text: errors.unknown },
])('shows "$text" for a refused code', ({ error, text }) => {
  expect(messageForCodeError(error)).toBe(text);
});

test.each([
  { error: new ApiError('client'), text: errors.invalidEmail },
  { error: new ApiError('rateLimited'), text: errors.tooManyAttempts },
  { error: new ApiError('offline'), text: errors.offline },
])('shows "$text" when no code could be requested', ({ error, text }) => {
  expect(messageForRequestError(error)).toBe(text);
});
