import type { Leaderboard } from '@/api/group-schemas';
import { getGroupLeaderboard } from '@/api/groups';
import type { CallOptions } from '@/api/request';

const LEADERBOARD_CACHE_MS = 60_000;

const known = new Map<string, { askedAt: number; board: Promise<Leaderboard> }>();

type LeaderboardOptions = CallOptions & { ownerId: string; force?: boolean; maxAgeMs?: number };

/**
 * A group's week, which several screens show at once. Each viewer has their own: a member who hides
 * name and picture still sees them.
 */
export function pullLeaderboard(
  groupId: string,
  { ownerId, force = false, maxAgeMs = LEADERBOARD_CACHE_MS, ...options }: LeaderboardOptions,
): Promise<Leaderboard> {
  const key = JSON.stringify([ownerId, groupId]);
  const latest = known.get(key);
  const age = Date.now() - (latest?.askedAt ?? 0);
  // Below 0, somebody has set the clock back.
  if (!force && latest && age >= 0 && age < maxAgeMs) return latest.board;
  const board = getGroupLeaderboard(groupId, options);
  known.set(key, { askedAt: Date.now(), board });
  // Whoever asks after a failure tries again.
  board.catch(() => {
    if (known.get(key)?.board === board) known.delete(key);
  });
  return board;
}
