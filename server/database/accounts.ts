/*
 * Reads, creates and deletes account rows, and turns a row into the user object that the API
 * sends. Rows pass through accountRow, so callers get shows_meal_photos as a boolean. Emails are
 * lowercased both when written and when looked up, so that "Dana@X" and "dana@x" lead to one
 * account.
 */
import { randomUUID } from 'node:crypto';
import type { Server } from '@server/http';
import { z } from 'zod';
import type { accountUser } from '@/api/account-schemas';
import { booleanColumn } from './database';

const accountRow = z.object({
  id: z.string(),
  email: z.string(),
  name: z.string(),
  created_at: z.string(),
  password: z.string().nullable(),
  shows_meal_photos: booleanColumn,
});
export type Account = z.output<typeof accountRow>;

export type LoginMethod = 'google' | 'facebook' | 'email' | 'password' | 'link';

export function findAccount({ data }: Server, id: string): Account | null {
  return data.first(accountRow, 'SELECT * FROM account WHERE id = ?', id);
}

export function findAccountByEmail({ data }: Server, email: string): Account | null {
  return data.first(accountRow, 'SELECT * FROM account WHERE email = ?', email.toLowerCase());
}

export function findOrCreateAccount({ data, now }: Server, email: string, name: string): Account {
  // The update on a conflict changes nothing, but makes RETURNING give back the existing row; with
  // DO NOTHING there would be no row and data.one would throw. The stored id, name and creation
  // time win over the new ones.
  return data.one(
    accountRow,
    `INSERT INTO account (id, email, name, created_at) VALUES (?, ?, ?, ?)
     ON CONFLICT (email) DO UPDATE SET email = excluded.email RETURNING *`,
    randomUUID(),
    email.toLowerCase(),
    name,
    now().toISOString(),
  );
}

/** Also deletes empty groups. A group without an owner passes to the member who joined first. */
export function deleteAccount({ data }: Server, id: string): void {
  data.transaction(() => {
    // Must run before the account is gone, since the email is looked up by id and email_code has
    // no foreign key that would cascade.
    data.run('DELETE FROM email_code WHERE email = (SELECT email FROM account WHERE id = ?)', id);
    // Cascades to the memberships, which may leave groups empty or without an owner for the next
    // two statements.
    data.run('DELETE FROM account WHERE id = ?', id);
    data.run('DELETE FROM friend_group WHERE id NOT IN (SELECT group_id FROM membership)');
    data.run(
      `UPDATE membership SET role = 'owner' WHERE (group_id, joined_at) IN (
         SELECT group_id, MIN(joined_at) FROM membership
         GROUP BY group_id HAVING SUM(role = 'owner') = 0)`,
    );
  });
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
