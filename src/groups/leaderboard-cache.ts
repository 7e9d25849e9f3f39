import type { Leaderboard } from '@/api/group-schemas';
import { getGroupLeaderboard } from '@/api/groups';

const LEADERBOARD_CACHE_MS = 60_000;

const known = new Map<string, { askedAt: number; board: Promise<Leaderboard> }>();

/** After the server has heard of another score, also an answer that is under way may lack it. */
export function forgetLeaderboards() {
  known.clear();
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
  const latest = known.get(key);
  const age = Date.now() - (latest?.askedAt ?? 0);
  // Below 0, somebody has set the clock back.
  if (!force && latest && age >= 0 && age < LEADERBOARD_CACHE_MS) return latest.board;
  const board = getGroupLeaderboard(groupId);
  known.set(key, { askedAt: Date.now(), board });
  // Whoever asks after a failure tries again.
  board.catch(() => {
    if (known.get(key)?.board === board) known.delete(key);
  });
  return board;
}
