import { StyleSheet, View } from 'react-native';
import type { LeaderboardRow } from '@/api/group-schemas';
import { fill } from '@/i18n/fill';
import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { Avatar, Badge, Row, radius, Stack, space, Txt, useTheme } from '@/ui';
import { memberDisplayName } from '../group-display';

type LeaderRowProps = {
  row: LeaderboardRow;
  isMe: boolean;
  /** Also shows corrections, and why a member has no rank. */
  detailed?: boolean;
};

export function LeaderRow({ row, isMe, detailed = false }: LeaderRowProps) {
  const { friends, groups } = he;
  const { colors } = useTheme();
  const { rank, avatarUrl, average, eligible, corrected, validDays } = row;
  const name = memberDisplayName(row);
  const write = (value: number) => (detailed ? formatNumber(value, 1) : String(value));
  const score = eligible && average !== null ? write(average) : null;
  const unranked = detailed ? `${groups.noRank} · ${friends.notEnoughData}` : friends.notEnoughData;
  return (
    <View
      accessible
      role="figure"
      aria-label={`${name}, ${score ? `${friends.leagueScore} ${score}` : friends.notEnoughData}`}
      style={[styles.row, isMe && { backgroundColor: colors.surfaceAlt }]}
    >
      <Txt weight="bold" tone={rank ? 'default' : 'faint'} align="center" style={styles.rank}>
        {rank === null ? '—' : formatNumber(rank)}
      </Txt>
      <Avatar name={name} uri={avatarUrl} size={36} ring={isMe} />
      <Stack gap={space.xxs} style={styles.texts}>
        <Txt weight="bold">{name}</Txt>
        {detailed && corrected ? (
          <Row>
            <Badge label={friends.corrected} tone="warning" />
          </Row>
        ) : null}
        <Txt variant="caption" tone={eligible ? 'muted' : 'warning'}>
          {eligible
            ? fill(`{days} ${friends.validDays}`, { days: formatNumber(validDays ?? 0) })
            : unranked}
        </Txt>
      </Stack>
      <Txt
        variant="h3"
        weight="black"
        tone={eligible ? 'default' : 'faint'}
        accessibilityRole="text"
      >
        {score ?? '—'}
      </Txt>
    </View>
  );
}

const styles = StyleSheet.create({
  row: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    padding: space.sm,
    borderRadius: radius.md,
  },
  rank: { minWidth: 24 },
  texts: { flex: 1, minWidth: 0 },
});
