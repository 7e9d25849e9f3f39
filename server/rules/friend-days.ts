import { createHash } from 'node:crypto';
import type { SharedMealPhotos } from '@server/database/memberships';
import { type Friend, friendMeals, friends } from '@server/fixtures/friends';
import { photoAddress } from '@server/fixtures/photos';
import type { ProgressEntry } from '@/api/progress-schemas';
import { type MemberSharing, visibleSummary } from '@/api/sharing-schemas';
import {
  type DateKey,
  DEFAULT_TIMEZONE,
  dateKeyOf,
  dayOfWeek,
  minuteOfDayInZone,
} from '@/store/days';
import { MEMBER_SHARE_KEYS } from '@/store/group-numbers';

/** Between 0 and 1, and always the same for the same words: a friend's past does not change. */
function chance(...words: string[]): number {
  return createHash('sha256').update(words.join(' ')).digest().readUInt32BE() / 2 ** 32;
}

/** Around the usual value, up to the given part more or less. */
function around(usual: number, spread: number, ...words: string[]): number {
  return Math.round(usual * (1 + spread * (2 * chance(...words) - 1)));
}

/** The part of today that has passed. Also at night there is a morning to look at. */
function partOfDay(date: DateKey, now: Date): number {
  if (date !== dateKeyOf(now)) return 1;
  return Math.max(0.4, minuteOfDayInZone(now) / 1320);
}

export function findFriend(accountId: string): Friend | undefined {
  return friends.find(({ id }) => id === accountId);
}

export function progressOfFriend(friend: Friend, date: DateKey, now: Date): ProgressEntry {
  const { id } = friend;
  const isRest = dayOfWeek(date) === friend.restDay;
  const isMissed = chance(id, date, 'missed') * 10 < friend.missesInTen;
  const state = isRest ? 'rest' : isMissed ? 'pending' : 'scored';
  const score = Math.min(100, around(friend.usualScore, 0.14, id, date, 'score'));
  return {
    date,
    timezone: DEFAULT_TIMEZONE,
    steps: Math.round(around(friend.usualSteps, 0.35, id, date, 'steps') * partOfDay(date, now)),
    activeMinutes: null,
    workoutsCompleted: state === 'scored' && chance(id, date, 'workout') < 0.6 ? 1 : 0,
    score: state === 'scored' ? score : null,
    state,
    streakDay: isRest || (state === 'scored' && score >= 60),
    engineVersion: 'friend',
    deviceUpdatedAt: now.toISOString(),
  };
}

/** What a friend's phone would have shared today; null for everybody else. */
export function sharesOfFriend(
  accountId: string,
  now: Date,
): { sharing: MemberSharing; meal_photos: SharedMealPhotos } | null {
  const friend = findFriend(accountId);
  if (!friend) return null;
  const date = dateKeyOf(now);
  const part = partOfDay(date, now);
  const eaten = friendMeals.filter(
    ({ photo, from }) => from <= part && chance(friend.id, date, photo) < 0.7,
  );
  const summary = {
    smokingToday: Math.round(around(friend.usualCigarettes, 0.5, friend.id, date, 'smoke') * part),
    mealsToday: eaten.length,
    mealCaloriesToday: eaten.length > 0 ? eaten.reduce((sum, { kcal }) => sum + kcal, 0) : null,
    mealCaloriesCompleteToday: eaten.length > 0 ? true : null,
    stepsToday: progressOfFriend(friend, date, now).steps,
    labsCount: friend.labs,
    screenTimeMinutesToday: Math.round(
      around(friend.usualScreenMinutes, 0.4, friend.id, date, 'screen') * part,
    ),
  };
  const visibility = Object.fromEntries(
    MEMBER_SHARE_KEYS.map((name) => [name, friend.shares.includes(name)]),
  );
  return {
    sharing: {
      visibility,
      summary: visibleSummary(summary, visibility),
      updatedAt: now.toISOString(),
    },
    meal_photos: {
      date,
      photos: eaten.map(({ photo }) => ({
        mealId: `${friend.id}-${date}-${photo}`,
        thumbnailDataUri: photoAddress(photo),
      })),
    },
  };
}
