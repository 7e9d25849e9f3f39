import { useRouter } from 'expo-router';
import { StyleSheet } from 'react-native';
import { formatScreenTimeDuration } from '@/i18n/format';
import { he } from '@/i18n/he';
import type { ScreenTimeDay } from '@/screen-time/screen-time-day';
import { Card, Chevron, Metric, PhoneIcon, Row, space, Txt, useTheme } from '@/ui';

type ScreenTimeCardProps = { day: ScreenTimeDay | null; reading: boolean };

function texts(day: ScreenTimeDay | null, reading: boolean) {
  const { common, permissionsHub, screenTime, today } = he;
  switch (day?.status) {
    case 'ready':
      return {
        value: formatScreenTimeDuration(day.totalMinutes),
        caption: today.screenTimeMeasuredOnDevice,
      };
    case 'permission-required':
      return { value: permissionsHub.status.ask, caption: screenTime.permissionTitle };
    case 'unavailable':
      return { value: permissionsHub.status.unavailable, caption: screenTime.unavailableTitle };
    default: {
      const isFirstRead = reading && !day;
      return {
        value: isFirstRead ? permissionsHub.status.checking : common.noData,
        caption: screenTime.noDataTitle,
      };
    }
  }
}

export function ScreenTimeCard({ day, reading }: ScreenTimeCardProps) {
  const { today } = he;
  const { colors } = useTheme();
  const router = useRouter();
  const isReady = day?.status === 'ready';
  const shown = texts(day, reading);
  return (
    <Card
      accessibilityLabel={today.screenTimeCard}
      accessibilityValue={shown.value}
      accessibilityHint={today.screenTimeOpen}
      onPress={() => router.push('/(tabs)/screen-time-tab')}
    >
      <Row gap={space.md}>
        <Metric
          icon={<PhoneIcon size={20} color={colors.textMuted} />}
          label={today.screenTimeCard}
          {...shown}
        >
          {/* Invisible while loading, so that the layout does not shift. */}
          {isReady || (reading && !day) ? (
            <Txt
              variant="bodySm"
              weight="medium"
              style={[{ color: colors.action }, !isReady && styles.hidden]}
            >
              {today.screenTimeOpen}
            </Txt>
          ) : null}
        </Metric>
        <Chevron variant="h3" />
      </Row>
    </Card>
  );
}

const styles = StyleSheet.create({ hidden: { opacity: 0 } });
