import { useRouter } from 'expo-router';
import { formatDate } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useHidesNumbers } from '@/screen/hidden-numbers';
import { useApp } from '@/screen/use-app';
import { Button, Card, Metric, Row, ScaleIcon, Stack, space, useTheme } from '@/ui';
import { currentWeightText } from '@/weight/current-weight-text';
import { WeightEntry } from '@/weight/weight-entry';
import { weightDateKey } from '@/weight/weight-timeline';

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
        <WeightEntry saveLabel={today.weightQuickAdd} />
      </Stack>
    </Card>
  );
}

function CurrentWeight() {
  const { profile, timeZone } = useApp();
  const hidesNumbers = useHidesNumbers();
  const { colors } = useTheme();
  const { weightKg = null, weightMeasuredAt = null } = profile ?? {};
  const isDated = weightMeasuredAt !== null && !hidesNumbers;
  const day = isDated ? weightDateKey(weightMeasuredAt, timeZone) : null;
  return (
    <Metric
      icon={<ScaleIcon color={colors.textMuted} />}
      label={he.today.weightCard}
      value={currentWeightText(weightKg, hidesNumbers)}
      caption={day ? formatDate(day) : undefined}
    />
  );
}
