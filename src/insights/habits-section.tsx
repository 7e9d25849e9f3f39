import { type Href, useRouter } from 'expo-router';
import { fill } from '@/i18n/fill';
import { formatNumber, formatVolume } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useIsSmoker } from '@/profile/use-is-smoker';
import { AdaptiveGrid, Button, Card, Metric, SectionHeader, Stack, space, Txt } from '@/ui';
import type { HabitOverview } from './habit-overview';

/** How often meals, drinks and cigarettes were logged in the period. */
export function HabitsSection({ habits }: { habits: HabitOverview }) {
  const { tabs, uxRefresh } = he;
  const { mealCount, mealDays, drinkDays, recordedMl, smokingDays } = habits;
  const smokes = useIsSmoker();
  const smoked = smokingDays.flatMap(({ value }) => value ?? []);
  const total = smokingDays.length;
  return (
    <Stack gap={0}>
      <SectionHeader title={uxRefresh.insightHabitsTitle} subtitle={uxRefresh.insightHabitsBody} />
      <AdaptiveGrid minItemWidth={240}>
        <HabitCard
          title={tabs.journal}
          value={fill(uxRefresh.insightMealCount, { count: mealCount })}
          loggedDays={mealDays}
          total={total}
          note={uxRefresh.insightMealAction}
          action={uxRefresh.insightOpenMeals}
          href="/journal"
        />
        <HabitCard
          title={uxRefresh.insightDrinksTitle}
          value={formatVolume(recordedMl)}
          loggedDays={drinkDays}
          total={total}
          note={uxRefresh.insightDrinkAction}
          action={uxRefresh.insightOpenToday}
          href="/"
        />
        {smokes ? (
          <HabitCard
            title={uxRefresh.insightSmokingTitle}
            value={formatNumber(smoked.reduce((sum, count) => sum + count, 0))}
            loggedDays={smoked.length}
            total={total}
            note={uxRefresh.insightSmokingAction}
            action={uxRefresh.insightOpenSmoking}
            href="/smoking"
          />
        ) : null}
      </AdaptiveGrid>
    </Stack>
  );
}

type HabitCardProps = {
  title: string;
  value: string;
  loggedDays: number;
  total: number;
  note: string;
  action: string;
  href: Href;
};

function HabitCard({ title, value, loggedDays, total, note, action, href }: HabitCardProps) {
  const { common, uxRefresh } = he;
  const router = useRouter();
  return (
    <Card>
      <Stack gap={space.md}>
        <Metric
          label={title}
          value={loggedDays > 0 ? value : common.noData}
          caption={fill(uxRefresh.insightLoggedDays, { count: loggedDays, total })}
        />
        <Txt variant="caption" tone="muted">
          {note}
        </Txt>
        <Button variant="secondary" label={action} onPress={() => router.push(href)} />
      </Stack>
    </Card>
  );
}
