import { HOUR_MS, MINUTE_MS } from '@/platform/time-units';
import { ANALYTES } from './analytes';
import { DEFAULT_HABITS, newDayPlan } from './day-plans';
import { addDays, type DateKey, dayOfWeek, rangeDays } from './days';
import {
  DEMO_BEVERAGES_TODAY,
  DEMO_FEED,
  DEMO_GROUP_GOAL,
  DEMO_GROUP_ID,
  DEMO_LAB_HISTORY,
  DEMO_LAB_NAME,
  DEMO_MEALS_TODAY,
  DEMO_MEMBERS,
  DEMO_OWNER_ID,
  DEMO_PROFILE,
  DEMO_SUPPLEMENTS,
  DEMO_TODAY_WORKOUT_ID,
  demoSleepWeek,
  demoTodayKey,
} from './demo';
import { manualGoal } from './goals';
import { shareGrantId } from './keys';
import { newId } from './new-id';
import type { Change, WritableRow } from './types';

const ownerId = DEMO_OWNER_ID;
const groupId = DEMO_GROUP_ID;

const MONDAY = 1;
const TUESDAY = 2;
const WEDNESDAY = 3;
const FRIDAY = 5;

type Clock = { now: Date; today: DateKey; timezone: string };

function atHour({ now }: Clock, hour: number): string {
  const at = new Date(now);
  at.setHours(hour, 0, 0, 0);
  return at.toISOString();
}

function group({ now, timezone }: Clock): Change[] {
  const createdAt = now.toISOString();
  return [
    {
      into: 'group_info',
      rows: [
        {
          id: groupId,
          name: 'קבוצת ההדגמה',
          inviteCode: 'QUAY-5807',
          timezone,
          weekStartsOn: 0,
          goalUnitKey: DEMO_GROUP_GOAL.unitKey,
          goalTarget: DEMO_GROUP_GOAL.target,
          isDemo: 1,
          createdAt,
        },
      ],
    },
    {
      into: 'group_member',
      rows: DEMO_MEMBERS.map(({ userId, displayName }) => ({
        id: `gm_${userId}`,
        groupId,
        userId,
        displayName,
        role: 'member',
        joinedAt: createdAt,
        isDemo: 1,
      })),
    },
    {
      into: 'feed_event',
      rows: DEMO_FEED.map(({ hoursAgo, ...event }) => ({
        ...event,
        groupId,
        actorName: DEMO_MEMBERS.find(({ userId }) => userId === event.actorId)?.displayName ?? '',
        at: new Date(now.getTime() - hoursAgo * HOUR_MS).toISOString(),
        kudosByMe: 0,
        isDemo: 1,
      })),
    },
    {
      into: 'share_grant',
      rows: Object.entries({
        nameAndPhoto: true,
        workouts: true,
        mealPhotos: false,
        nutritionNumbers: false,
      }).map(([scope, allowed]) => ({
        id: shareGrantId(ownerId, scope),
        ownerId,
        groupId,
        scope,
        allowed,
        updatedAt: createdAt,
      })),
    },
  ];
}

function person({ now, timezone }: Clock): Change[] {
  const createdAt = now.toISOString();
  const { stepsTarget, manualGoals, ...profile } = DEMO_PROFILE;
  const goals = [
    { domain: 'energy', value: manualGoals.energyKcal, unit: 'kcal/day' },
    { domain: 'protein', value: manualGoals.proteinG, unit: 'g/day' },
    { domain: 'water', value: manualGoals.beveragesMl, unit: 'ml/day' },
    { domain: 'steps', value: stepsTarget, unit: 'steps/day' },
  ];
  return [
    {
      into: 'profile',
      rows: [
        {
          ...profile,
          ownerId,
          heightMeasuredAt: '2026-01-10',
          foodPreferences: [],
          allergies: [],
          flags: [],
          hideNumbers: 0,
          timezone,
          isDemo: 1,
          createdAt,
          updatedAt: createdAt,
          revision: 1,
        },
      ],
    },
    {
      into: 'goal_version',
      rows: goals.map((goal) => ({
        id: `goal_demo_${goal.domain}`,
        ...manualGoal({ ownerId, ...goal }, createdAt),
      })),
    },
    {
      into: 'supplement',
      rows: DEMO_SUPPLEMENTS.map((supplement) => ({
        ...supplement,
        ownerId,
        active: 1,
        createdAt,
      })),
    },
  ];
}

function foodAndDrink(clock: Clock): Change[] {
  const { today: date } = clock;
  const meals = DEMO_MEALS_TODAY.map((meal) => ({ ...meal, id: newId('meal') }));
  return [
    {
      into: 'meal',
      rows: meals.map(({ id, slot, title, hour }) => {
        const at = atHour(clock, hour);
        return {
          id,
          ownerId,
          date,
          at,
          slot,
          title,
          status: 'confirmed',
          estimateSource: 'demo',
          shareMode: 'private',
          revision: 1,
          createdAt: at,
          confirmedAt: at,
        };
      }),
    },
    {
      into: 'meal_item',
      rows: meals.map(({ id, title, kcal, proteinG, carbsG, fatG, fiberG }) => ({
        id: newId('item'),
        mealId: id,
        name: title,
        amount: 1,
        unit: 'portion',
        kcal,
        proteinG,
        carbsG,
        fatG,
        fiberG,
        waterMl: 120,
        dataSource: 'demo',
        isBeverage: 0,
        edited: 0,
      })),
    },
    {
      into: 'beverage_entry',
      rows: DEMO_BEVERAGES_TODAY.map(({ hour, ...drink }) => {
        const containerKind = drink.volumeMl >= 500 ? 'bottle' : 'cup';
        return {
          ...drink,
          id: newId('bev'),
          ownerId,
          date,
          at: atHour(clock, hour),
          containerKind,
          containerLabelKey: `hydration.container.${containerKind}`,
          containerVolumeMl: drink.volumeMl,
          source: 'manual',
          revision: 1,
        };
      }),
    },
  ];
}

function sleepAndLaboratory({ now, today }: Clock): Change[] {
  const createdAt = now.toISOString();
  const documentId = 'lab-demo-doc';
  return [
    {
      into: 'sleep_entry',
      rows: demoSleepWeek(today)
        .filter(({ minutes }) => minutes !== null)
        .map(({ date, minutes, feel }) => ({
          id: newId('sleep'),
          ownerId,
          date,
          durationMinutes: minutes,
          morningFeel: feel,
          source: 'manual',
          revision: 1,
          createdAt,
        })),
    },
    {
      into: 'lab_document',
      rows: [
        {
          id: documentId,
          ownerId,
          mimeType: 'application/pdf',
          uploadedAt: createdAt,
          sampledAt: '2026-08-12',
          labName: DEMO_LAB_NAME,
          extractionSource: 'text-layer',
          ownershipCheck: 'matched',
          status: 'confirmed',
          consentAt: createdAt,
          version: 1,
          isDemo: 1,
        },
      ],
    },
    {
      into: 'lab_result',
      rows: DEMO_LAB_HISTORY.map(({ value, unit, ...result }) => ({
        ...result,
        id: newId('lab'),
        ownerId,
        documentId,
        reportVersion: 1,
        rawName: ANALYTES[result.analyteId].nameHe,
        originalValue: value,
        originalUnit: unit,
        normalizedValue: value,
        normalizedUnit: unit,
        reviewStatus: 'confirmed',
        confirmedAt: createdAt,
        page: 1,
      })),
    },
  ];
}

function completedUnits(weekday: number, plannedUnits: number): number {
  if (weekday === TUESDAY) return Math.ceil(plannedUnits / 2);
  return weekday === FRIDAY ? 0 : plannedUnits;
}

/** Two weeks of plans, workouts and habits. Today's plan is created when Today first reads it. */
function pastDays({ now, today }: Clock): Change[] {
  const createdAt = now.toISOString();
  const plans = rangeDays(addDays(today, -14), addDays(today, -1)).map((date) => {
    const restDay = dayOfWeek(date) === WEDNESDAY;
    const workoutId = restDay ? null : DEMO_TODAY_WORKOUT_ID;
    const options = { stepsTarget: DEMO_PROFILE.stepsTarget, workoutId, restDay };
    return { ...newDayPlan(ownerId, date, options), createdAt };
  });
  const sessions: WritableRow<'workout_session'>[] = [];
  const habitLogs: WritableRow<'habit_log'>[] = [];
  for (const { date, workoutPlannedUnits: plannedUnits } of plans) {
    if (plannedUnits === null) continue;
    const weekday = dayOfWeek(date);
    sessions.push({
      id: `sess_demo_${date}`,
      ownerId,
      workoutId: DEMO_TODAY_WORKOUT_ID,
      date,
      state: 'completed',
      startedAt: `${date}T07:30:00.000Z`,
      endedAt: `${date}T07:45:00.000Z`,
      accumulatedMs: 15 * MINUTE_MS,
      currentStepIndex: plannedUnits - 1,
      plannedUnits,
      completedUnits: completedUnits(weekday, plannedUnits),
      confirmed: 1,
      planned: 1,
      difficulty: 'right',
      sharedToFeed: 0,
      revision: 1,
      createdAt,
    });
    for (const { id: habitId } of DEFAULT_HABITS) {
      habitLogs.push({
        id: `habit_demo_${date}_${habitId}`,
        ownerId,
        date,
        habitId,
        done: !(habitId === 'day-summary' && weekday === MONDAY),
        at: `${date}T20:00:00.000Z`,
        revision: 1,
      });
    }
  }
  return [
    { into: 'day_plan', rows: plans },
    { into: 'workout_session', rows: sessions },
    { into: 'habit_log', rows: habitLogs },
  ];
}

/** The rows of the demo account: its group, profile, meals, sleep, lab results and past days. */
export function demoRows(now: Date, timezone: string): Change[] {
  const clock: Clock = { now, timezone, today: demoTodayKey(timezone, now) };
  return [group, person, foodAndDrink, sleepAndLaboratory, pastDays].flatMap((part) => part(clock));
}
