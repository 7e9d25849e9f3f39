import { ApiError, type ApiErrorKind, isApiError } from '@/api/api-error';
import type { GroupRecord, InviteRecord } from '@/api/group-schemas';
import { createGroup, createInvite, getMyGroups, joinGroup } from '@/api/groups';
import type { OwnedCallOptions } from '@/api/request';
import { he } from '@/i18n/he';
import { checkInviteCode, messageForCodeProblem } from './invite-codes';
import { validInviteLinkCode } from './invite-links';
import { classifyJoinError, type JoinFailure, messageForJoinFailure } from './join-failure';

/** What screens read; they tell of a failure themselves. */
export {
  getGroupLeaderboard as fetchGroupLeaderboard,
  getGroupMembers as listGroupMembers,
  getMyGroups as listMyGroups,
} from '@/api/groups';

/** What a person asked for was done, or a message says why not. */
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

/** The reasons for which joining fails say nothing to somebody who did something else. */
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

/** After these nobody knows whether the server did it. */
const UNCERTAIN: readonly ApiErrorKind[] = ['timeout', 'offline', 'server', 'invalidResponse'];

const isUncertain = (failure: unknown) => isApiError(failure) && UNCERTAIN.includes(failure.kind);

/** Names of groups of which nobody could say whether they were made. */
const unanswered = new Set<string>();

/**
 * The answer about a new group may get lost, and the next press must not make a second one: a group
 * of that name in which the person is still alone is the one they want.
 */
async function openGroup(name: string, options: OwnedCallOptions): Promise<GroupRecord> {
  const request = JSON.stringify([options.expectedOwnerId, name]);
  const findMade = async () => {
    const groups = await getMyGroups(options);
    unanswered.delete(request);
    return groups.find(
      (group) => group.role === 'owner' && group.memberCount === 1 && group.name === name,
    );
  };
  const madeBefore = unanswered.has(request) && (await findMade());
  if (madeBefore) return madeBefore;
  try {
    return await createGroup({ name }, options);
  } catch (failure) {
    if (!isUncertain(failure)) throw failure;
    unanswered.add(request);
    const made = await findMade().catch(() => undefined);
    if (!made) throw failure;
    return made;
  }
}

export async function createMyGroup(
  name: string,
  options: OwnedCallOptions,
): Promise<GroupCallResult<GroupRecord>> {
  const typed = name.trim();
  if (typed === '') return { ok: false, failure: 'invalidFormat', message: nameRequired };
  return resultOf(openGroup(typed, options), unlessOffline(createFailed));
}

/** An invite whose code fits into no link could not be sent to anybody. */
async function createLinkedInvite(
  groupId: string,
  options: OwnedCallOptions,
): Promise<InviteRecord> {
  const invite = await createInvite(groupId, options);
  if (!validInviteLinkCode(invite.code)) throw new ApiError('invalidResponse');
  return invite;
}

/** The code that comes back always makes a link. */
export function createGroupInvite(
  groupId: string,
  options: OwnedCallOptions,
): Promise<GroupCallResult<InviteRecord>> {
  return resultOf(createLinkedInvite(groupId, options), unlessOffline(inviteFailed));
}
