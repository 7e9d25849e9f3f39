import { randomUUID } from 'node:crypto';
import { z } from 'zod';
import type { accountUser } from '@/api/account-schemas';
import type { Server } from './http';

const accountRow = z.object({
  id: z.string(),
  email: z.string(),
  name: z.string(),
  created_at: z.string(),
});
export type Account = z.output<typeof accountRow>;

export type LoginMethod = 'google' | 'facebook' | 'email' | 'password' | 'link';

export function findAccount({ data }: Server, id: string): Account | null {
  return data.first(accountRow, 'SELECT * FROM account WHERE id = ?', id);
}

export function findAccountByEmail({ data }: Server, email: string): Account | null {
  return data.first(accountRow, 'SELECT * FROM account WHERE email = ?', email.toLowerCase());
}

/** The account of this address, made on its first sign-in. */
export function accountOf(server: Server, email: string, name: string): Account {
  const known = findAccountByEmail(server, email);
  if (known) return known;
  const account = {
    id: randomUUID(),
    email: email.toLowerCase(),
    name,
    created_at: server.now().toISOString(),
  };
  server.data.run(
    'INSERT INTO account (id, email, name, created_at) VALUES (?, ?, ?, ?)',
    ...Object.values(account),
  );
  return account;
}

export function describeAccount(account: Account): z.input<typeof accountUser> {
  return {
    userId: account.id,
    displayName: account.name,
    email: account.email,
    timezone: 'Asia/Jerusalem',
    locale: 'he',
    status: 'active',
    createdAt: account.created_at,
  };
}
