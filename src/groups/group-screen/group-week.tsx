import type { Leaderboard } from '@/api/group-schemas';
import { formatDateRange, formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { AdaptiveGrid, Banner, Card, SectionHeader, Stack, space, Txt } from '@/ui';
import { groupAverage } from '../group-display';
import { LeaderList } from '../league/leader-list';
import { myAverage, useLeagueWeek } from './use-league-week';
import { WeekStrip } from './week-strip';

type GroupWeekProps = {
  leaderboard: Leaderboard | null;
  isRefreshing: boolean;
  onRefresh: () => void;
};

/** The owner's average beside the group's, the days of the week, and the league table. */
export function GroupWeek({ leaderboard, isRefreshing, onRefresh }: GroupWeekProps) {
  const { session } = useApp();
  const { common, groups } = he;
  const { days, loading, week } = useLeagueWeek();
  const { status, rows, weekStart, weekEnd } = leaderboard ?? {};
  return (
    <>
      <Stack gap={0}>
        <SectionHeader title={groups.myWeekTitle} subtitle={week} />
        <Card>
          <Stack gap={space.lg}>
            <AdaptiveGrid minItemWidth={180} gap={space.sm}>
              <Average
                label={groups.myAverage}
                value={myAverage(leaderboard, session.ownerId, days)}
              />
              <Average label={groups.groupAverage} value={groupAverage(rows ?? [])} tone="info" />
            </AdaptiveGrid>
            <WeekStrip days={days} loading={loading} />
            <Txt variant="caption" tone="muted">
              {groups.pendingDaysNote}
            </Txt>
          </Stack>
        </Card>
      </Stack>
      <SectionHeader
        title={groups.leaderboardTitle}
        subtitle={weekStart && weekEnd ? formatDateRange(weekStart, weekEnd) : undefined}
        action={isRefreshing ? common.loading : groups.refresh}
        onAction={onRefresh}
      />
      {status ? <LeagueStatus isOpen={status === 'provisional'} /> : null}
      <LeaderList rows={rows} detailed />
    </>
  );
}

function LeagueStatus({ isOpen }: { isOpen: boolean }) {
  const { leaderboardProvisional, leaderboardFinal } = he.groups;
  if (isOpen) return <Banner title={leaderboardProvisional} />;
  return <Banner tone="neutral" title={leaderboardFinal} />;
}

type AverageProps = { label: string; value: number | null; tone?: 'default' | 'info' };

function Average({ label, value, tone = 'default' }: AverageProps) {
  return (
    <Stack gap={space.xxs}>
      <Txt variant="caption" tone="muted">
        {label}
      </Txt>
      <Txt variant="h1" weight="black" tone={tone} accessibilityRole="text">
        {value === null ? '—' : formatNumber(value, 1)}
      </Txt>
    </Stack>
  );
}
