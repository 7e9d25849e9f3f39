import { useRouter } from 'expo-router';
import { formatDate } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { Button, Card, Row, ScaleIcon, Stack, space, useTheme } from '@/ui';
import { WeightEntry } from '@/weight/weight-entry';
import { weightDateKey } from '@/weight/weight-timeline';
import { formatWeight } from '@/weight/weight-unit';
import { Metric } from './metric';

export function WeightTodayCard() {
  const { today } = he;
  const router = useRouter();
  return (
    <Card>
      <Stack gap={space.lg}>
        <Row wrap gap={space.md} justify="space-between">
          <CurrentWeight />
          <Button
            variant="secondary"
            fullWidth={false}
            label={today.weightOpen}
            onPress={() => router.push('/weight')}
          />
        </Row>
        <WeightEntry />
      </Stack>
    </Card>
  );
}

function CurrentWeight() {
  const { profile, settings, timeZone } = useApp();
  const { today } = he;
  const { colors } = useTheme();
  const icon = <ScaleIcon color={colors.textMuted} />;

  if (settings.hideNumbers) {
    return <Metric icon={icon} label={today.weightCard} value={today.weightHidden} />;
  }
  const day = profile?.weightMeasuredAt ? weightDateKey(profile.weightMeasuredAt, timeZone) : null;
  return (
    <Metric
      icon={icon}
      label={today.weightCard}
      value={profile?.weightKg ? formatWeight(profile.weightKg) : today.weightNoCurrent}
      caption={day ? formatDate(day) : undefined}
    />
  );
}
