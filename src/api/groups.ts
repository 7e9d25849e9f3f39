import { isId } from './fields';
import {
  displayProfile,
  type GroupRecord,
  groupAnswer,
  groupGoalRecord,
  groupMembers,
  inviteAnswer,
  leaderboard,
  type MemberRecord,
  myGroupsState,
} from './group-schemas';
import { type DayRange, rangeQuery } from './range';
import { type CallOptions, type OwnedCallOptions, request } from './request';

/** Ids may come from a link. An unsafe one is replaced by an id that does not exist. */
const pathSegment = (id: string) => encodeURIComponent(isId(id) ? id : `no id: ${id}`);

export function groupPath(groupId: string, rest: string): string {
  return `/groups/${pathSegment(groupId)}/${rest}`;
}

export function getMyGroupsState(options?: CallOptions) {
  return request('/me/groups', { ...options, schema: myGroupsState });
}

export async function getMyGroups(options?: CallOptions): Promise<GroupRecord[]> {
  return (await getMyGroupsState(options)).groups;
}

export function createGroup({ name }: { name: string }, options: OwnedCallOptions) {
  const body = { name: name.trim() };
  return request('/groups', { ...options, schema: groupAnswer, method: 'POST', body });
}

export function createInvite(groupId: string, options: OwnedCallOptions) {
  const path = groupPath(groupId, 'invites');
  return request(path, { ...options, schema: inviteAnswer, method: 'POST' });
}

export function joinGroup({ code }: { code: string }, options: OwnedCallOptions) {
  const body = { code: code.trim().toUpperCase() };
  return request('/groups/join', { ...options, schema: groupAnswer, method: 'POST', body });
}

export async function getGroupMembers(
  groupId: string,
  options?: CallOptions,
): Promise<MemberRecord[]> {
  const path = groupPath(groupId, 'members');
  return (await request(path, { ...options, schema: groupMembers })).members;
}

export function getMemberDisplayProfile(groupId: string, userId: string, options?: CallOptions) {
  const path = groupPath(groupId, `members/${pathSegment(userId)}/display-profile`);
  return request(path, { ...options, schema: displayProfile });
}

export function getGroupLeaderboard(groupId: string, options?: CallOptions) {
  return request(groupPath(groupId, 'leaderboard'), { ...options, schema: leaderboard });
}

/** The goal of the current week, or of the given days. */
export function getGroupGoal(groupId: string, range?: DayRange) {
  return request(groupPath(groupId, `goal${rangeQuery(range)}`), { schema: groupGoalRecord });
}
