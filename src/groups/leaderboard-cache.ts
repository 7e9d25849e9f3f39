import type { Leaderboard } from '@/api/group-schemas';
import type { CallOptions } from '@/api/request';
import { fetchGroupLeaderboard } from './group-calls';

const LEADERBOARD_CACHE_MS = 60_000;

const known = new Map<string, { arrivedAt: number; board: Leaderboard }>();
const asked = new Map<string, Promise<Leaderboard>>();

function readKnown(key: string, maxAgeMs: number): Leaderboard | null {
  const latest = known.get(key);
  const age = Date.now() - (latest?.arrivedAt ?? 0);
  // Below 0, the clock was set back.
  return latest && age >= 0 && age < maxAgeMs ? latest.board : null;
}

type LeaderboardOptions = CallOptions & { ownerId: string; force?: boolean; maxAgeMs?: number };

/**
 * A group's week, which several screens show at once. Each viewer has their own: a member who hides
 * name and picture still sees them.
 */
export async function pullLeaderboard(
  groupId: string,
  { ownerId, force = false, maxAgeMs = LEADERBOARD_CACHE_MS, ...options }: LeaderboardOptions,
): Promise<Leaderboard> {
  const key = JSON.stringify([ownerId, groupId]);
  if (!force) {
    const latest = readKnown(key, maxAgeMs);
    const running = asked.get(key);
    // A refresh that fails leaves what was known before.
    if (running) return latest ? running.catch(() => latest) : running;
    if (latest) return latest;
  }
  const request = fetchGroupLeaderboard(groupId, options);
  asked.set(key, request);
  try {
    const board = await request;
    // An older answer may arrive after a newer one.
    if (asked.get(key) === request) known.set(key, { arrivedAt: Date.now(), board });
    return board;
  } finally {
    if (asked.get(key) === request) asked.delete(key);
  }
}
