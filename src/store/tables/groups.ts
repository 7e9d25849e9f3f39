import { flag, integer, json, type RowOf, table, text } from '../table';

/** Members of a group, one row per group and user. */
export const groupMember = table('group_member', {
  id: text,
  groupId: text,
  userId: text,
  displayName: text,
  avatarUri: text.orNull,
  role: text,
  joinedAt: text.orNull,
  isDemo: flag,
})
  .index('idx_member_group', 'groupId')
  .uniqueIndex('uq_member_group_user', 'groupId', 'userId');

/** Groups as kept on the phone (the demo group). */
export const groupInfo = table('group_info', {
  id: text,
  name: text,
  inviteCode: text.orNull,
  inviteExpiresAt: text.orNull,
  timezone: text,
  weekStartsOn: integer,
  goalUnitKey: text.orNull,
  goalTarget: integer.orNull,
  isDemo: flag,
  createdAt: text,
});

/** An event of a group's feed. */
export const feedEvent = table('feed_event', {
  id: text,
  groupId: text,
  actorId: text,
  actorName: text,
  actorAvatar: text.orNull,
  kind: text,
  title: text,
  body: text.orNull,
  photoUri: text.orNull,
  at: text,
  kudosCount: integer,
  kudosByMe: flag,
  isDemo: flag,
}).index('idx_feed_group', 'groupId', 'at');
export type FeedEventRow = RowOf<typeof feedEvent>;

/** Whether the owner shares one scope with the group; one row per owner and scope, under the id that shareGrantId builds. */
export const shareGrant = table('share_grant', {
  id: text,
  ownerId: text,
  groupId: text,
  scope: text,
  allowed: flag,
  updatedAt: text,
}).uniqueIndex('uq_share_owner_scope', 'ownerId', 'groupId', 'scope');
export type ShareGrantRow = RowOf<typeof shareGrant>;

/** A weekly standing and what changed in it. Reserved: no feature writes it. */
export const standingRevision = table('standing_revision', {
  id: text,
  ownerId: text,
  weekStart: text,
  version: integer,
  reason: text,
  computedAt: text,
  standing: json<unknown>(),
  changeSummary: json<unknown>(),
}).index('idx_standing_owner_week', 'ownerId', 'weekStart', 'version');
