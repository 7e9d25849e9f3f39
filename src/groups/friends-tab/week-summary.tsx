import { useRouter } from 'expo-router';
import type { Leaderboard } from '@/api/group-schemas';
import { formatDateRange } from '@/i18n/format';
import { he } from '@/i18n/he';
import { Banner, Button, SectionHeader, Txt } from '@/ui';
import { LeaderList } from '../league/leader-list';

const ROWS = 5;

type WeekSummaryProps = { groupId: string; leaderboard: Leaderboard | null };

/** The top of the league, with a link to the whole table on the group screen. */
export function WeekSummary({ groupId, leaderboard }: WeekSummaryProps) {
  const { groups, uxRefresh } = he;
  const router = useRouter();
  const { weekStart, weekEnd, status, rows } = leaderboard ?? {};
  return (
    <>
      <SectionHeader title={uxRefresh.groupWeek} subtitle={uxRefresh.groupWeekBody} />
      {weekStart && weekEnd ? (
        <Txt variant="caption" tone="muted">
          {formatDateRange(weekStart, weekEnd)}
        </Txt>
      ) : null}
      <LeaderList rows={rows?.slice(0, ROWS)} />
      {status === 'provisional' ? <Banner title={groups.leaderboardProvisional} /> : null}
      <Button
        variant="secondary"
        label={uxRefresh.groupOpenWeek}
        onPress={() =>
          router.push({ pathname: '/group/[groupId]', params: { groupId, section: 'week' } })
        }
      />
    </>
  );
}
