import { he } from '@/i18n/he';
import { useIsSmoker } from '@/profile/use-is-smoker';
import { AppHeader } from '@/screen/headers';
import { MissingData } from '@/screen/missing-data';
import { useApp } from '@/screen/use-app';
import { startOfWeek } from '@/store/days';
import { Banner, CameraIcon, Deferred, Screen, Stack, space, useTheme } from '@/ui';
import { Greeting } from './greeting';
import { GroupGoalCard } from './group-goal-card';
import { InsightsCard } from './insights-card';
import { InvitationCard } from './invitation-card';
import { movementOf } from './movement';
import { PersistenceCard } from './persistence-card';
import { PlanSection } from './plan-section';
import { QuickActions } from './quick-actions';
import type { DayData } from './read-day';
import { RestDayCard } from './rest-day-card';
import { ScreenTimeCard } from './screen-time-card';
import { StepsCard } from './steps-card';
import { StepsSinceWakeCard } from './steps-since-wake-card';
import { useDayData } from './use-day-data';
import { useGroupGoal } from './use-group-goal';
import { useQuickDrink } from './use-quick-drink';
import { useScreenTime } from './use-screen-time';
import { useStepsSinceWake } from './use-steps-since-wake';
import { WaterCard } from './water-card';
import { WeekStrip } from './week-strip';
import { WeightTodayCard } from './weight-card';

const TAB_BAR_HEIGHT = 70;

/** The start screen: the day's steps, water, plan and score. */
export function TodayScreen() {
  const { states } = he;
  const reading = useDayData();
  const day = reading.error ? null : reading.data;
  // Started here, so that they load in parallel with the day.
  const others = {
    goal: useGroupGoal(),
    screenTime: useScreenTime(),
    stepsSinceWake: useStepsSinceWake(),
  };
  return (
    <Screen bottomInset={TAB_BAR_HEIGHT}>
      <AppHeader />
      {day ? (
        <>
          <Greeting />
          <Stack gap={space.lg}>
            <Day day={day} {...others} />
          </Stack>
        </>
      ) : (
        <MissingData reading={reading} body={states.errorBody} />
      )}
    </Screen>
  );
}

type DayProps = {
  day: DayData;
  goal: ReturnType<typeof useGroupGoal>;
  screenTime: ReturnType<typeof useScreenTime>;
  stepsSinceWake: ReturnType<typeof useStepsSinceWake>;
};

function Day({ day, goal, screenTime, stepsSinceWake }: DayProps) {
  const { session, today } = useApp();
  const { colors } = useTheme();
  const { dayScore, hydration, goals } = day;
  const drink = useQuickDrink();
  const smokes = useIsSmoker();
  return (
    <>
      <WeekStrip weekStart={startOfWeek(today)} today={today} />
      <StepsCard movement={movementOf(dayScore)} />
      {stepsSinceWake ? <StepsSinceWakeCard count={stepsSinceWake.count} /> : null}
      <Deferred>
        <WeightTodayCard />
        <ScreenTimeCard {...screenTime} />
        <QuickActions drink={drink} />
        <WaterCard hydration={hydration} goals={goals} drink={drink} />
        <PlanSection dayScore={dayScore} />
        <GroupGoalCard goal={goal} />
        {session.isDemo ? null : <RestDayCard isResting={dayScore.state === 'rest'} />}
        <InvitationCard
          title={he.today.whatDidYouEat}
          body={he.meal.aiEstimateBody}
          action={he.today.photoMeal}
          actionIcon={<CameraIcon color={colors.onAction} />}
          variant="primary"
          href="/meal/capture"
        />
        {smokes ? (
          <InvitationCard
            title={he.smoking.title}
            body={he.smoking.subtitle}
            action={he.smoking.open}
            href="/(tabs)/smoking-tab"
          />
        ) : null}
        <PersistenceCard weekScores={day.weekScores} />
        <InsightsCard />
        {session.isDemo ? (
          <Banner tone="demo" title={he.settings.demoMode} body={he.settings.demoModeBody} />
        ) : null}
      </Deferred>
    </>
  );
}
