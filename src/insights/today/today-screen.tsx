import { useEffect, useReducer } from 'react';
import { AppHeader } from '@/shell/headers';
import { hasActiveSmokerProfile } from '@/shell/navigation';
import { useApp } from '@/shell/use-app';
import { startOfWeek } from '@/store/days';
import {
  Banner,
  CameraIcon,
  JournalIcon,
  PageIntro,
  Screen,
  Stack,
  StateView,
  space,
  useTheme,
} from '@/ui';
import { GroupGoalCard } from './group-goal-card';
import { InsightsCard } from './insights-card';
import { InvitationCard } from './invitation-card';
import { movementOf } from './movement';
import { PersistenceCard } from './persistence-card';
import { PlanSection } from './plan-section';
import { QuickActions } from './quick-actions';
import { RestDayCard } from './rest-day-card';
import { ScreenTimeCard } from './screen-time-card';
import { StepsCard } from './steps-card';
import { StepsSinceWakeCard } from './steps-since-wake-card';
import { type DayData, useDayData } from './use-day-data';
import { useGroupGoal } from './use-group-goal';
import { useQuickDrink } from './use-quick-drink';
import { useRestDay } from './use-rest-day';
import { useScreenTime } from './use-screen-time';
import { useStepsSinceWake } from './use-steps-since-wake';
import { WaterCard } from './water-card';
import { WeekStrip } from './week-strip';
import { WeightTodayCard } from './weight-card';

const TAB_BAR = { height: 70, width: 760 };

/** What people see every morning. */
export function TodayScreen() {
  // With another owner everything begins anew, so that nobody sees a value of somebody else.
  return <OwnersDay key={useApp().session.ownerId} />;
}

function OwnersDay() {
  const { common, states } = useApp().strings;
  const { data, loading, error, reload } = useDayData();
  const read = error ? null : data;
  // These read while the day is read, so that it is drawn whole.
  const parts = {
    drink: useQuickDrink(),
    goal: useGroupGoal(),
    rest: useRestDay(),
    screenTime: useScreenTime(),
    stepsSinceWake: useStepsSinceWake(),
  };
  return (
    <Screen bottomInset={TAB_BAR.height} maxWidth={TAB_BAR.width}>
      <AppHeader />
      {read ? <Day day={read} {...parts} /> : null}
      {!read && loading ? <StateView state="loading" title={states.loadingTitle} /> : null}
      {!read && !loading ? (
        <StateView
          state="error"
          title={states.errorTitle}
          body={states.errorBody}
          actionLabel={common.retry}
          onAction={reload}
        />
      ) : null}
    </Screen>
  );
}

type DayProps = {
  day: DayData;
  drink: ReturnType<typeof useQuickDrink>;
  goal: ReturnType<typeof useGroupGoal>;
  rest: ReturnType<typeof useRestDay>;
  screenTime: ReturnType<typeof useScreenTime>;
  stepsSinceWake: number | null;
};

function Day({ day, drink, goal, rest, screenTime, stepsSinceWake }: DayProps) {
  const { profile, session, strings, today } = useApp();
  const { colors } = useTheme();
  const { dayScore, weekScores, hydration, goals } = day;
  const smokes = hasActiveSmokerProfile(profile, session.ownerId, session.isDemo);
  return (
    <>
      <Greeting />
      <Stack gap={space.lg}>
        <WeekStrip weekStart={startOfWeek(today)} today={today} />
        <StepsCard movement={movementOf(dayScore)} />
        {stepsSinceWake === null ? null : <StepsSinceWakeCard count={stepsSinceWake} />}
        <WeightTodayCard />
        <ScreenTimeCard {...screenTime} />
        <QuickActions drink={drink} />
        <WaterCard hydration={hydration} goals={goals} drink={drink} />
        <PlanSection dayScore={dayScore} />
        <GroupGoalCard goal={goal} />
        <RestDayCard rest={rest} />
        <InvitationCard
          title={strings.today.whatDidYouEat}
          body={strings.meal.aiEstimateBody}
          action={strings.today.photoMeal}
          actionIcon={<CameraIcon color={colors.onAction} />}
          href="/meal/capture"
        />
        {smokes ? (
          <InvitationCard
            title={strings.smoking.title}
            body={strings.smoking.subtitle}
            action={strings.smoking.open}
            variant="secondary"
            href="/(tabs)/smoking-tab"
          />
        ) : null}
        <PersistenceCard weekScores={weekScores} />
        <InsightsCard />
        {session.isDemo ? (
          <Banner
            tone="demo"
            title={strings.settings.demoMode}
            body={strings.settings.demoModeBody}
          />
        ) : null}
      </Stack>
    </>
  );
}

/** The hour of the latest look at the screen. */
function useHour() {
  const [hour, look] = useReducer(
    () => new Date().getHours(),
    null,
    () => new Date().getHours(),
  );
  const { version } = useApp();
  // biome-ignore lint/correctness/useExhaustiveDependencies: whoever enters something is looking
  useEffect(look, [version]);
  return hour;
}

function Greeting() {
  const { profile, strings } = useApp();
  const { refresh, today } = strings;
  const hour = useHour();
  const beforeEvening = hour < 17 ? today.greetingAfternoon : today.greetingEvening;
  const greeting = hour < 12 ? today.greetingMorning : beforeEvening;
  return (
    <PageIntro
      title={profile?.displayName ? `${greeting}, ${profile.displayName}` : greeting}
      subtitle={refresh.dailySubtitle}
      icon={<JournalIcon />}
    />
  );
}
