import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { Banner, Button, Row, ScrollIntoView, Stack, space, TextField, useTheme } from '@/ui';
import { useWeightEntry } from './use-weight-entry';

const TONES = { saved: 'success', invalid: 'warning', failed: 'warning' } as const;

/** Enough for the placeholder. */
const FIELD_WIDTH = 130;

/** The form for today's weight. */
export function WeightEntry({ saveLabel }: { saveLabel?: string }) {
  const { weightTracking } = he;
  const { textScale } = useTheme();
  const { text, type, result, saving, save } = useWeightEntry();
  return (
    <Stack gap={space.md}>
      <Row wrap gap={space.md} align="stretch">
        <TextField
          label={weightTracking.inputLabel}
          placeholder={weightTracking.inputPlaceholder}
          inputMode="decimal"
          returnKeyType="done"
          value={text}
          onChangeText={type}
          onSubmitEditing={save}
          style={[styles.field, { flexBasis: FIELD_WIDTH * textScale }]}
        />
        <Button
          label={saveLabel ?? weightTracking.save}
          loading={saving}
          onPress={save}
          style={styles.save}
        />
      </Row>
      {result ? (
        <ScrollIntoView key={result}>
          <Banner tone={TONES[result]} title={weightTracking[result]} />
        </ScrollIntoView>
      ) : null}
    </Stack>
  );
}

const styles = StyleSheet.create({
  field: { flexGrow: 1 },
  save: { flexGrow: 1, alignSelf: 'auto' },
});
