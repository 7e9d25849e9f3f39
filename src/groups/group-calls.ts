import { isApiError } from '@/api/api-error';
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

/** Requests for a new group after which it is unknown whether it was created. */
const uncertainRequests = new Set<string>();

/**
 * Creates a group only once, also when the answer of the server was lost: before a retry, it looks
 * for a group of that name in which the owner is still the only member.
 */
async function createGroupOnce(name: string, options: OwnedCallOptions): Promise<GroupRecord> {
  const request = JSON.stringify([options.expectedOwnerId, name]);
  const findCreated = async () => {
    const groups = await getMyGroups(options);
    uncertainRequests.delete(request);
    return groups.find(
      (group) => group.role === 'owner' && group.memberCount === 1 && group.name === name,
    );
  };
  const existing = uncertainRequests.has(request) && (await findCreated());
  if (existing) return existing;
  try {
    return await createGroup({ name }, options);
  } catch (failure) {
    if (!isApiError(failure) || !failure.isOutcomeUnknown) throw failure;
    uncertainRequests.add(request);
    const created = await findCreated().catch(() => undefined);
    if (!created) throw failure;
    return created;
  }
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
