import { randomBytes, scryptSync, timingSafeEqual } from 'node:crypto';

/** Slow on purpose: passwords and codes are short enough to be guessed. */
export function hashPassword(password: string): string {
  const salt = randomBytes(16);
  return `${salt.toString('hex')}:${scryptSync(password, salt, 32).toString('hex')}`;
}

export function matchesHash(password: string, hashed: string): boolean {
  const [salt = '', hash = ''] = hashed.split(':');
  return timingSafeEqual(
    scryptSync(password, Buffer.from(salt, 'hex'), 32),
    Buffer.from(hash, 'hex'),
  );
}
