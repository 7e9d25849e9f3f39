/*
 * Invents the daily progress and shared data of the fixture friends. Every varying number is drawn
 * from a hash of the friend's id, the date and a label, so repeated calls agree without anything
 * being stored. Today's amounts are scaled by how much of the day has passed, and sharesOfFriend
 * takes its step count from progressOfFriend so that both show the same figure.
 */
import { createHash } from 'node:crypto';
import type { SharedMealPhotos } from '@server/database/memberships';
import { type Friend, friendMeals, friends } from '@server/fixtures/friends';
import { photoAddress } from '@server/fixtures/photos';
import type { ProgressEntry } from '@/api/progress-schemas';
import { type MemberSharing, NOTHING_SHARED, visibleSummary } from '@/api/sharing-schemas';
import {
  type DateKey,
  DEFAULT_TIMEZONE,
  dateKeyOf,
  dayOfWeek,
  minuteOfDayInZone,
} from '@/store/days';

/** A number from 0 to 1 that depends only on the seed, so that a friend's past does not change. */
function seededRandom(...seed: string[]): number {
  // The first four bytes of the digest, divided by 2 ** 32, give a value from 0 up to but not
  // including 1.
  return createHash('sha256').update(seed.join(' ')).digest().readUInt32BE() / 2 ** 32;
}

/** A seeded value that differs from the usual one by at most the given fraction. */
function seededValue(usual: number, spread: number, ...seed: string[]): number {
  // With a usual value of 100 and a spread of 0.14, a draw of 0 gives 86 and one near 1 gives 114.
  return Math.round(usual * (1 + spread * (2 * seededRandom(...seed) - 1)));
}

/** The fraction of the day that has passed, at least 0.4 so that there is always some data. */
function elapsedFraction(date: DateKey, now: Date): number {
  if (date !== dateKeyOf(now)) return 1;
  // Minute 1320 is 22:00, where the fraction reaches 1. At 11:00 it is 660 / 1320 = 0.5, and
  // before 08:48 the minimum of 0.4 applies.
  return Math.max(0.4, minuteOfDayInZone(now) / 1320);
}

export function findFriend(accountId: string): Friend | undefined {
  return friends.find(({ id }) => id === accountId);
}

export function progressOfFriend(friend: Friend, date: DateKey, now: Date): ProgressEntry {
  const { id } = friend;
  const isRest = dayOfWeek(date) === friend.restDay;
  // With missesInTen at 3, draws below 0.3 count as missed.
  const isMissed = seededRandom(id, date, 'missed') * 10 < friend.missesInTen;
  // The rest day is tested first, so a missed draw has no effect on it. Only a scored day gets a
  // score or a workout below.
  const state = isRest ? 'rest' : isMissed ? 'pending' : 'scored';
  const score = Math.min(100, seededValue(friend.usualScore, 0.14, id, date, 'score'));
  return {
    date,
    timezone: DEFAULT_TIMEZONE,
    steps: Math.round(
      seededValue(friend.usualSteps, 0.35, id, date, 'steps') * elapsedFraction(date, now),
    ),
    activeMinutes: null,
    workoutsCompleted: state === 'scored' && seededRandom(id, date, 'workout') < 0.6 ? 1 : 0,
    score: state === 'scored' ? score : null,
    state,
    streakDay: isRest || (state === 'scored' && score >= 60),
    engineVersion: 'friend',
    deviceUpdatedAt: now.toISOString(),
  };
}

/** The data that an invented friend shares today; null for any other account. */
export function sharesOfFriend(
  accountId: string,
  now: Date,
): { sharing: MemberSharing; meal_photos: SharedMealPhotos } | null {
  const friend = findFriend(accountId);
  if (!friend) return null;
  const date = dateKeyOf(now);
  const part = elapsedFraction(date, now);
  // The draw does not depend on the time, so a chosen meal appears once its from fraction is
  // reached and then stays for that day.
  const eaten = friendMeals.filter(
    ({ photo, from }) => from <= part && seededRandom(friend.id, date, photo) < 0.7,
  );
  // Without meals the count is 0 but the calories are null, which keeps "nothing known" apart from
  // a total of zero.
  const summary = {
    smokingToday: Math.round(
      seededValue(friend.usualCigarettes, 0.5, friend.id, date, 'smoke') * part,
    ),
    mealsToday: eaten.length,
    mealCaloriesToday: eaten.length > 0 ? eaten.reduce((sum, { kcal }) => sum + kcal, 0) : null,
    mealCaloriesCompleteToday: eaten.length > 0 ? true : null,
    stepsToday: progressOfFriend(friend, date, now).steps,
    labsCount: friend.labs,
    screenTimeMinutesToday: Math.round(
      seededValue(friend.usualScreenMinutes, 0.4, friend.id, date, 'screen') * part,
    ),
  };
  const shares = Object.fromEntries(friend.shares.map((name) => [name, true]));
  // The order matters: the friend's own shares override the defaults, and names not listed keep
  // theirs.
  const visibility = { ...NOTHING_SHARED, ...shares };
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
