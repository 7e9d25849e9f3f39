import { StyleSheet } from 'react-native';
import { formatDate, formatScreenTimeDuration } from '@/i18n/format';
import { he } from '@/i18n/he';
import { Card, IconTile, PhoneIcon, Row, Stack, space, Txt, useTheme } from '@/ui';
import type { ScreenTimeDay } from '../screen-time-day';

export function SelectedDayCard({ day }: { day: ScreenTimeDay }) {
  const { common, screenTime } = he;
  const { colors } = useTheme();
  return (
    <Card>
      <Row gap={space.md} justify="space-between" align="flex-start">
        <Stack gap={space.xs} style={styles.texts}>
          <Txt variant="bodySm" weight="medium" tone="muted">
            {`${screenTime.selectedDay} · ${formatDate(day.date)}`}
          </Txt>
          <Txt variant="display" weight="black">
            {day.status === 'ready' ? formatScreenTimeDuration(day.totalMinutes) : common.noData}
          </Txt>
          <Txt variant="caption" tone="muted">
            {day.status === 'ready' ? screenTime.sourceEvents : screenTime.dailyTotal}
          </Txt>
        </Stack>
        <IconTile>
          <PhoneIcon size={24} color={colors.action} />
        </IconTile>
      </Row>
    </Card>
  );
}

const styles = StyleSheet.create({
  texts: { flex: 1, minWidth: 0 },
});
