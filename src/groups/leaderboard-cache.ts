import type { Leaderboard } from '@/api/group-schemas';
import type { CallOptions } from '@/api/request';
import { fetchGroupLeaderboard } from './group-calls';

const LEADERBOARD_CACHE_MS = 60_000;

const cache = new Map<string, { arrivedAt: number; board: Leaderboard }>();
const pending = new Map<string, Promise<Leaderboard>>();

function readCache(key: string, maxAgeMs: number): Leaderboard | null {
  const latest = cache.get(key);
  const age = Date.now() - (latest?.arrivedAt ?? 0);
  // Negative when the clock was set back.
  return latest && age >= 0 && age < maxAgeMs ? latest.board : null;
}

type LeaderboardOptions = CallOptions & { ownerId: string; force?: boolean; maxAgeMs?: number };

/**
 * The week's league of a group, cached because several screens show it. The cache is kept for each
 * owner: a member who hides their name and picture still sees them in their own league.
 */
export async function pullLeaderboard(
  groupId: string,
  { ownerId, force = false, maxAgeMs = LEADERBOARD_CACHE_MS, ...options }: LeaderboardOptions,
): Promise<Leaderboard> {
  const key = JSON.stringify([ownerId, groupId]);
  if (!force) {
    const latest = readCache(key, maxAgeMs);
    const running = pending.get(key);
    // When a forced refresh fails, the cached league is still good.
    if (running) return latest ? running.catch(() => latest) : running;
    if (latest) return latest;
  }
  const request = fetchGroupLeaderboard(groupId, options);
  pending.set(key, request);
  try {
    const board = await request;
    // An older response may arrive after a newer one.
    if (pending.get(key) === request) cache.set(key, { arrivedAt: Date.now(), board });
    return board;
  } finally {
    if (pending.get(key) === request) pending.delete(key);
  }
}
