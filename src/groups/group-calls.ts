import type { GroupRecord, InviteRecord } from '@/api/group-schemas';
import { createGroup, createInvite, getMyGroups, joinGroup } from '@/api/groups';
import type { OwnedCallOptions } from '@/api/request';
import { he } from '@/i18n/he';
import { checkInviteCode, messageForCodeProblem } from './invite-codes';
import { classifyJoinError, type JoinFailure, messageForJoinFailure } from './join-failure';

/** Reads for screens, which show a failure themselves. */
export {
  getGroupLeaderboard as fetchGroupLeaderboard,
  getGroupMembers as listGroupMembers,
  getMyGroups as listMyGroups,
} from '@/api/groups';

/** Outcome of a user's action; `message` can be shown as it is. */
type GroupCallResult<Value> =
  { ok: true; value: Value } | { ok: false; failure: JoinFailure; message: string };

const { createFailed, inviteFailed, nameRequired } = he.groups.errors;

async function resultOf<Value>(
  call: Promise<Value>,
  messageFor: (failure: JoinFailure) => string,
): Promise<GroupCallResult<Value>> {
  try {
    return { ok: true, value: await call };
  } catch (error) {
    const failure = classifyJoinError(error);
    return { ok: false, failure, message: messageFor(failure) };
  }
}

/** For actions with one message for all failures but a missing connection. */
const unlessOffline = (message: string) => (failure: JoinFailure) =>
  failure === 'offline' ? messageForJoinFailure(failure) : message;

export async function joinGroupWithCode(
  text: string,
  options: OwnedCallOptions,
): Promise<GroupCallResult<GroupRecord>> {
  const typed = checkInviteCode(text);
  if (!typed.ok) {
    const message = messageForCodeProblem(typed.problem);
    return { ok: false, failure: 'invalidFormat', message };
  }
  return resultOf(joinGroup({ code: typed.code }, options), messageForJoinFailure);
}

/** Names of groups that may exist although their creation has failed here. */
const uncertainNames = new Set<string>();

/**
 * Looks for the group before a retry: after a lost response there would be two, and nobody can
 * leave or delete one.
 */
async function createGroupOnce(name: string, options: OwnedCallOptions): Promise<GroupRecord> {
  const groups = uncertainNames.has(name) ? await getMyGroups(options) : [];
  uncertainNames.add(name);
  const created = groups.find(
    (group) => group.role === 'owner' && group.memberCount === 1 && group.name === name,
  );
  const group = created ?? (await createGroup({ name }, options));
  uncertainNames.delete(name);
  return group;
}

export async function createMyGroup(
  name: string,
  options: OwnedCallOptions,
): Promise<GroupCallResult<GroupRecord>> {
  const typed = name.trim();
  if (typed === '') return { ok: false, failure: 'invalidFormat', message: nameRequired };
  return resultOf(createGroupOnce(typed, options), unlessOffline(createFailed));
}

export function createGroupInvite(
  groupId: string,
  options: OwnedCallOptions,
): Promise<GroupCallResult<InviteRecord>> {
  return resultOf(createInvite(groupId, options), unlessOffline(inviteFailed));
}
