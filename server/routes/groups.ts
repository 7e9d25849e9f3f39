/*
 * Opens groups, lets accounts join them by invite code, and shows their members and profiles.
 * Joining and opening both write a membership and then read the group back through the same query
 * that lists the caller's groups, so all three answers have one shape. Routes under a group id
 * call requireMembership before they read or write anything of the group. An invite is a row with
 * an expiry and a count of uses, which each successful join lowers by one.
 */
import { randomInt, randomUUID } from 'node:crypto';
import { jpegAddress, visibleProfile } from '@server/database/display-profiles';
import { describeMember } from '@server/database/members';
import { join, listMemberships, requireMembership } from '@server/database/memberships';
import { type Env, HttpError, readBody, respond, type Server } from '@server/http';
import { readableName } from '@server/rules/names';
import { Hono } from 'hono';
import { z } from 'zod';
import {
  displayProfile,
  groupAnswer,
  groupMembers,
  inviteAnswer,
  myGroupsState,
} from '@/api/group-schemas';
import { INVITE_CODE_ALPHABET } from '@/api/invite-alphabet';
import { DAY_MS } from '@/platform/time-units';
import { DEFAULT_TIMEZONE } from '@/store/days';

/** Who opened the group, and the ten friends that `friends.emptyGroupBody` speaks of. */
const MAX_MEMBERS = 11;
/**
 * Counted per invite and apart from MAX_MEMBERS, so a group can be full while its invite still has
 * uses left.
 */
const INVITE_USES = 20;
const INVITE_DAYS = 14;

function newInviteCode(): string {
  // The upper bound of randomInt is exclusive, so the index always falls inside the alphabet.
  const letter = () => INVITE_CODE_ALPHABET[randomInt(INVITE_CODE_ALPHABET.length)];
  return Array.from({ length: 8 }, letter).join('');
}

const groupRow = z.object({
  id: z.string(),
  name: z.string(),
  role: z.string(),
  members: z.number(),
});

const inviteRow = z.object({
  group_id: z.string(),
  expires_at: z.string(),
  uses_left: z.number(),
});

/**
 * The outer condition picks the account's own membership, so role is that account's role, while
 * the subquery counts the memberships of the whole group. The id as second sort key keeps the
 * order stable when two groups have the same joined_at. Time zone and start of week are the same
 * for every group and are not read from the database.
 */
function groupsOf({ data }: Server, accountId: string) {
  return data
    .all(
      groupRow,
      `SELECT friend_group.id, name, role,
         (SELECT COUNT(*) FROM membership WHERE group_id = friend_group.id) AS members
       FROM friend_group JOIN membership ON group_id = friend_group.id
       WHERE account_id = ? ORDER BY joined_at, friend_group.id`,
      accountId,
    )
    .map(({ id, name, role, members }) => ({
      groupId: id,
      name,
      role,
      memberCount: members,
      timezone: DEFAULT_TIMEZONE,
      weekStartsOn: 0,
    }));
}

export function groupRoutes(server: Server) {
  const { data, now } = server;
  const routes = new Hono<Env>();

  // Must run after the membership is written: it looks the group up among the account's own
  // groups, so it would throw 403 before that.
  const answerGroup = (accountId: string, groupId: string) => {
    const group = groupsOf(server, accountId).find((mine) => mine.groupId === groupId);
    if (!group) throw new HttpError(403, 'not_a_member');
    return { group };
  };

  routes.get('/me/groups', (context) =>
    respond(context, myGroupsState, { groups: groupsOf(server, context.var.account.id) }),
  );

  routes.post('/groups', async (context) => {
    const body = await readBody(context, z.object({ name: readableName(80).min(1) }));
    const { id } = context.var.account;
    const groupId = randomUUID();
    // Group and owner's membership are written together, so a failing join leaves no group without
    // an owner.
    data.transaction(() => {
      data.run(
        'INSERT INTO friend_group (id, name, created_at) VALUES (?, ?, ?)',
        groupId,
        body.name,
        now().toISOString(),
      );
      join(server, groupId, id, 'owner');
    });
    return respond(context, groupAnswer, answerGroup(id, groupId));
  });

  routes.post('/groups/join', async (context) => {
    const { code } = await readBody(context, z.object({ code: z.string() }));
    const { id } = context.var.account;
    // From here to the end of the transaction nothing is awaited, so no other request in this
    // process can change the invite or the members between the checks and the writes.
    const invite = data.first(inviteRow, 'SELECT * FROM invite WHERE code = ?', code);
    if (!invite) throw new HttpError(404, 'invite_not_found');
    const members = listMemberships(server, invite.group_id);
    // Checked before expiry and uses, so a member who opens an old invite again hears
    // "already_member" and not that the invite has expired. No use is spent either.
    if (members.some((member) => member.account_id === id)) {
      throw new HttpError(409, 'already_member');
    }
    if (invite.expires_at <= now().toISOString()) throw new HttpError(410, 'invite_expired');
    if (invite.uses_left <= 0) throw new HttpError(410, 'invite_exhausted');
    // With ten members the newcomer becomes the eleventh; with eleven the group is full.
    if (members.length >= MAX_MEMBERS) throw new HttpError(409, 'group_full');
    // A use is spent only together with a new membership; if one write fails, neither stays.
    data.transaction(() => {
      data.run('UPDATE invite SET uses_left = uses_left - 1 WHERE code = ?', code);
      join(server, invite.group_id, id, 'member');
    });
    return respond(context, groupAnswer, answerGroup(id, invite.group_id));
  });

  routes.post('/groups/:groupId/invites', (context) => {
    const groupId = context.req.param('groupId');
    const { role } = requireMembership(server, groupId, context.var.account.id);
    // Membership alone is not enough here: any role besides owner and admin gets 403.
    if (role !== 'owner' && role !== 'admin') throw new HttpError(403, 'only_managers_invite');
    const code = newInviteCode();
    // Fourteen days to the millisecond, not to the end of a day: an invite made on the 1st at
    // 09:30 ends on the 15th at 09:30 UTC. Stored as an ISO string, because joining compares it as
    // text.
    const expiresAt = new Date(now().getTime() + INVITE_DAYS * DAY_MS).toISOString();
    data.run(
      'INSERT INTO invite (code, group_id, expires_at, uses_left) VALUES (?, ?, ?, ?)',
      code,
      groupId,
      expiresAt,
      INVITE_USES,
    );
    return respond(context, inviteAnswer, { invite: { code, expiresAt } });
  });

  routes.get('/groups/:groupId/members', (context) => {
    const groupId = context.req.param('groupId');
    const { account } = context.var;
    requireMembership(server, groupId, account.id);
    const members = listMemberships(server, groupId);
    // The viewer's id goes along with each member, since the description is made for that viewer.
    return respond(context, groupMembers, {
      members: members.map((member) => describeMember(server, member, account.id)),
    });
  });

  routes.get('/groups/:groupId/members/:userId/display-profile', (context) => {
    const { groupId, userId } = context.req.param();
    requireMembership(server, groupId, context.var.account.id);
    // The same check for the person looked at, so a profile is reached only through a group that
    // both belong to.
    requireMembership(server, groupId, userId);
    const profile = visibleProfile(server, userId, context.var.account.id);
    // The picture becomes a data address only if there is one; an empty value passes through
    // unchanged.
    return respond(context, displayProfile, {
      displayName: profile.display_name,
      avatarDataUri: profile.avatar && jpegAddress(profile.avatar),
    });
  });

  return routes;
}
