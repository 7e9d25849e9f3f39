import type { Leaderboard } from '@/api/group-schemas';
import type { CallOptions } from '@/api/request';
import { MINUTE_MS } from '@/platform/time-units';
import { fetchGroupLeaderboard } from './group-calls';

const LEADERBOARD_CACHE_MS = MINUTE_MS;

const cache = new Map<string, { arrivedAt: number; board: Leaderboard }>();
const pending = new Map<string, Promise<Leaderboard>>();

type LeaderboardOptions = CallOptions & { force?: boolean; maxAgeMs?: number; now?: () => number };

/** The week's league of a group, cached because several screens show it. */
export async function pullLeaderboard(
  groupId: string,
  { force, maxAgeMs = LEADERBOARD_CACHE_MS, now = Date.now, ...options }: LeaderboardOptions = {},
): Promise<Leaderboard> {
  if (!force) {
    const latest = cache.get(groupId);
    if (latest && now() - latest.arrivedAt < maxAgeMs) return latest.board;
    const running = pending.get(groupId);
    if (running) return running;
  }
  const request = fetchGroupLeaderboard(groupId, options);
  pending.set(groupId, request);
  try {
    const board = await request;
    cache.set(groupId, { arrivedAt: now(), board });
    return board;
  } finally {
    if (pending.get(groupId) === request) pending.delete(groupId);
  }
}
