import type { SessionContextValue } from '@/auth/use-session';
import { addDays, type DateKey, rangeDays, startOfWeek } from '@/store/days';
import { type DailyStepsEntry, getDailySteps } from '@/store/health-samples';
import type { Store } from '@/store/types';

/** `value` is null for a day without a measurement, which is not the same as zero steps. */
export type StepHistoryDay = {
  date: DateKey;
  value: number | null;
  sources: string[];
  lastSyncAt: string | null;
};

type Sum = {
  total: number | null;
  /** Over the measured days only. */
  average: number | null;
  measuredDays: number;
};

export type StepHistory = Sum & {
  from: DateKey;
  to: DateKey;
  /** Every day, the oldest first. */
  days: StepHistoryDay[];
  missingDays: number;
  best: StepHistoryDay | null;
  daysAtCurrentGoal: number;
  latestSyncAt: string | null;
  sources: string[];
};

/** The part of a calendar week that lies inside a history. */
export type StepWeekSummary = Sum & {
  weekStart: DateKey;
  from: DateKey;
  to: DateKey;
  days: number;
  partial: boolean;
};

function historyDay(date: DateKey, entry: DailyStepsEntry | undefined): StepHistoryDay {
  if (!entry || !Number.isSafeInteger(entry.value) || entry.value < 0) {
    return { date, value: null, sources: [], lastSyncAt: null };
  }
  const { value, sources, lastSyncAt } = entry;
  return {
    date,
    value,
    sources: [...new Set(sources.filter((name) => name.trim() !== ''))],
    lastSyncAt: Number.isNaN(Date.parse(lastSyncAt ?? '')) ? null : lastSyncAt,
  };
}

function sumOf(days: readonly StepHistoryDay[]): Sum {
  const values = days.flatMap(({ value }) => (value === null ? [] : [value]));
  if (values.length === 0) return { total: null, average: null, measuredDays: 0 };
  const total = values.reduce((sum, value) => sum + value, 0);
  return { total, average: Math.round(total / values.length), measuredDays: values.length };
}

const isGoal = (goal: number) => Number.isFinite(goal) && goal > 0;

const daysAtGoal = ({ days }: Pick<StepHistory, 'days'>, goal: number) =>
  isGoal(goal) ? days.filter(({ value }) => value !== null && value >= goal) : [];

export function summarizeStepHistory(
  totals: ReadonlyMap<DateKey, DailyStepsEntry>,
  to: DateKey,
  length: number,
  goal: number,
): StepHistory {
  const from = addDays(to, 1 - length);
  const days = rangeDays(from, to).map((date) => historyDay(date, totals.get(date)));
  const sum = sumOf(days);

  let best: StepHistoryDay | null = null;
  let latestSyncAt: string | null = null;
  for (const day of days) {
    if (day.value !== null && day.value >= (best?.value ?? 0)) best = day;
    if (day.lastSyncAt && Date.parse(day.lastSyncAt) > Date.parse(latestSyncAt ?? '1970')) {
      latestSyncAt = day.lastSyncAt;
    }
  }
  return {
    ...sum,
    from,
    to,
    days,
    missingDays: days.length - sum.measuredDays,
    best,
    daysAtCurrentGoal: daysAtGoal({ days }, goal).length,
    latestSyncAt,
    sources: [...new Set(days.flatMap(({ sources }) => sources))],
  };
}

/** Weeks from Sunday, the newest first. */
export function summarizeStepWeeks(history: StepHistory): StepWeekSummary[] {
  const starts = [...new Set(history.days.map(({ date }) => startOfWeek(date)))];
  return starts
    .map((weekStart) => {
      const days = history.days.filter(({ date }) => startOfWeek(date) === weekStart);
      return {
        ...sumOf(days),
        weekStart,
        from: days[0]?.date ?? weekStart,
        to: days.at(-1)?.date ?? weekStart,
        days: days.length,
        partial: days.length < 7,
      };
    })
    .reverse();
}

/** Today is not over yet, so only a whole missed day breaks a streak. */
export function currentStepGoalStreak(history: StepHistory, today: DateKey, goal: number): number {
  if (today < history.from || today > history.to) return 0;
  const reached = new Set(daysAtGoal(history, goal).map(({ date }) => date));
  let day = reached.has(today) ? today : addDays(today, -1);
  let streak = 0;
  while (reached.has(day)) {
    streak += 1;
    day = addDays(day, -1);
  }
  return streak;
}

export type OwnerCheckInput = {
  ready: boolean;
  status: SessionContextValue['status'];
  ownerId: string;
  accountOwnerId?: string | null;
  profileOwnerId?: string | null;
};

/** The signed-in account, once its own profile has loaded. Null before that or when signed out. */
export function stepHistoryOwner(state: OwnerCheckInput): string | null {
  const { ready, status, ownerId, accountOwnerId, profileOwnerId } = state;
  const isOwnProfile = ownerId === accountOwnerId && ownerId === profileOwnerId;
  return ready && status === 'signedIn' && ownerId !== '' && isOwnProfile ? ownerId : null;
}

/** Null if `stepHistoryOwner` gives no owner. */
export async function readStepHistory(
  store: Store,
  owner: OwnerCheckInput,
  today: DateKey,
  days: number,
  timeZone: string,
  goal: number,
): Promise<(StepHistory & { ownerId: string }) | null> {
  const ownerId = stepHistoryOwner(owner);
  if (!ownerId) return null;
  const totals = await getDailySteps(store, ownerId, addDays(today, 1 - days), today, timeZone);
  return { ...summarizeStepHistory(totals, today, days, goal), ownerId };
}
