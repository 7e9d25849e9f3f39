import { useRouter } from 'expo-router';
import { StyleSheet } from 'react-native';
import { formatDate, formatNumber } from '@/i18n/format';
import { weightDateKey } from '@/records/weight-timeline';
import { useApp } from '@/shell/use-app';
import { Banner, Button, Card, Row, ScaleIcon, Stack, space, TextField, useTheme } from '@/ui';
import { Metric } from './metric';
import { useWeightEntry } from './use-weight-entry';

const TONES = { saved: 'success', invalid: 'warning', failed: 'warning' } as const;

export function WeightTodayCard() {
  const { strings } = useApp();
  const { today, weightTracking } = strings;
  const { text, type, result, saving, save } = useWeightEntry();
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
        <Row wrap gap={space.md} align="stretch">
          <TextField
            label={weightTracking.inputLabel}
            placeholder={weightTracking.inputPlaceholder}
            inputMode="decimal"
            returnKeyType="done"
            value={text}
            onChangeText={type}
            onSubmitEditing={save}
            style={styles.field}
          />
          <Button
            variant={text ? 'primary' : 'secondary'}
            label={today.weightQuickAdd}
            loading={saving}
            onPress={save}
            style={styles.save}
          />
        </Row>
        {result ? <Banner tone={TONES[result]} title={weightTracking[result]} /> : null}
      </Stack>
    </Card>
  );
}

function CurrentWeight() {
  const { profile, settings, strings, timeZone } = useApp();
  const { common, today } = strings;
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
      value={
        profile?.weightKg
          ? `${formatNumber(profile.weightKg, 1)} ${common.kg}`
          : today.weightNoCurrent
      }
      caption={day ? formatDate(day) : undefined}
    />
  );
}

const styles = StyleSheet.create({
  field: { flexGrow: 1, flexBasis: 130 },
  save: { flexGrow: 1, alignSelf: 'auto' },
});
