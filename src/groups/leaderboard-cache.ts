import type { Leaderboard } from '@/api/group-schemas';
import { getGroupLeaderboard } from '@/api/groups';

const KEPT_FOR_MS = 60_000;

const boards = new Map<string, { at: number; board: Leaderboard }>();
const requests = new Map<string, Promise<Leaderboard>>();

/** After the server has heard of another score, also an answer that is under way may lack it. */
export function forgetLeaderboards() {
  boards.clear();
  requests.clear();
}

/**
 * A group's week, which several screens show at once. Each viewer has their own: a member who hides
 * name and picture still sees them.
 */
export function pullLeaderboard(
  groupId: string,
  { ownerId, force = false }: { ownerId: string; force?: boolean },
): Promise<Leaderboard> {
  const key = JSON.stringify([ownerId, groupId]);
  if (!force) {
    const known = boards.get(key);
    if (known && Date.now() - known.at < KEPT_FOR_MS) return Promise.resolve(known.board);
    const pending = requests.get(key);
    if (pending) return pending;
  }
  const request = getGroupLeaderboard(groupId);
  requests.set(key, request);
  // An answer that a newer request has overtaken is not kept.
  const settle = (keep: () => void) => {
    if (requests.get(key) !== request) return;
    requests.delete(key);
    keep();
  };
  request.then(
    (board) => settle(() => boards.set(key, { at: Date.now(), board })),
    () => settle(() => undefined),
  );
  return request;
}
