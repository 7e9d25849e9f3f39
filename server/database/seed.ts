/*
 * Fills an empty database with invented friends, their groups, accounts to sign in with and a
 * lasting invite. Accounts and groups are inserted before the rows that refer to them, as the
 * foreign keys demand. It all happens in one transaction, so a failure leaves no accounts behind
 * and the next call starts afresh.
 */
import { friends } from '@server/fixtures/friends';
import { groups, OPEN_INVITE, people } from '@server/fixtures/people';
import { photoText } from '@server/fixtures/photos';
import type { Server } from '@server/http';
import { z } from 'zod';
import { DAY_MS } from '@/platform/time-units';
import { findOrCreateAccount } from './accounts';

/** Adds accounts to sign in with, and groups of invented friends, to a new database. */
export function seedDatabase(server: Server): void {
  const { data, now } = server;
  // One account of any kind is enough to skip the seeding, so existing data is left alone.
  if (data.first(z.unknown(), 'SELECT id FROM account LIMIT 1')) return;
  const daysAgo = (days: number) => new Date(now().getTime() - days * DAY_MS).toISOString();

  data.transaction(() => {
    for (const friend of friends) {
      data.run(
        'INSERT INTO account (id, email, name, created_at, shows_meal_photos) VALUES (?, ?, ?, ?, ?)',
        friend.id,
        `${friend.id}@ovra.example`,
        friend.name,
        daysAgo(200),
        Number(friend.showsMealPhotos),
      );
      const picture = friend.picture && photoText(friend.picture);
      data.run(
        `INSERT INTO display_profile (account_id, display_name, avatar, thumbnail, visible)
         VALUES (?, ?, ?, ?, ?)`,
        friend.id,
        friend.name,
        picture,
        picture,
        Number(friend.shown),
      );
    }

    // Unlike `join` in memberships.ts, this one sets the joining date in the past.
    const join = (groupId: string, accountId: string, role: string, days: number) =>
      data.run(
        'INSERT INTO membership (group_id, account_id, role, joined_at) VALUES (?, ?, ?, ?)',
        groupId,
        accountId,
        role,
        daysAgo(days),
      );
    for (const group of groups) {
      data.run(
        'INSERT INTO friend_group (id, name, created_at) VALUES (?, ?, ?)',
        group.id,
        group.name,
        daysAgo(120),
      );
      group.friends.forEach((friendId, place) => {
        // The first friend listed is the admin. Joining dates follow the list: 110 days ago, then
        // 101, then 92. A fourteenth friend would get a date in the future, as 110 - 13 * 9 is -7.
        join(group.id, friendId, place === 0 ? 'admin' : 'member', 110 - place * 9);
      });
    }
    for (const person of people) {
      const { id } = findOrCreateAccount(server, person.email, person.name);
      // The first account owns the family's group.
      for (const groupId of person.groups) {
        const isOwner = groupId === 'family' && person === people[0];
        join(groupId, id, isOwner ? 'owner' : 'member', 60);
      }
    }
    // The foreign key requires a group with the id 'walkers' among the fixtures.
    data.run(
      'INSERT INTO invite (code, group_id, expires_at, uses_left) VALUES (?, ?, ?, ?)',
      OPEN_INVITE,
      'walkers',
      '9999-12-31T00:00:00.000Z',
      1_000_000,
    );
  });
}
