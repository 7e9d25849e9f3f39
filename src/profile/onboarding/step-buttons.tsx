import { StyleSheet, View } from 'react-native';
import { he } from '@/i18n/he';
import { Banner, Button, Stack, space, useTheme } from '@/ui';
import type { Onboarding } from './use-onboarding';

type StepButtonsProps = { wizard: Onboarding; sideBySide: boolean };

/** On to the next step and back, and what has to be put right first. */
export function StepButtons({ wizard, sideBySide }: StepButtonsProps) {
  const { common } = he;
  const { colors } = useTheme();
  const { warning, isLastQuestion, canGoOn, busy, next, back } = wizard;
  return (
    <Stack gap={space.sm} style={[styles.bar, { borderColor: colors.border }]}>
      {warning ? <Banner tone="warning" title={warning} /> : null}
      <View style={sideBySide ? styles.row : styles.column}>
        <Button
          size="lg"
          label={common.next}
          loading={busy && isLastQuestion}
          disabled={!canGoOn}
          onPress={next}
          style={sideBySide && styles.wide}
        />
        <Button
          variant="ghost"
          label={common.back}
          onPress={back}
          style={sideBySide && styles.narrow}
        />
      </View>
    </Stack>
  );
}

const styles = StyleSheet.create({
  // As wide as the screen: what is asked passes below it.
  bar: {
    marginHorizontal: -space.lg,
    paddingTop: space.md,
    paddingHorizontal: space.lg,
    borderTopWidth: StyleSheet.hairlineWidth,
  },
  column: { gap: space.sm },
  row: { flexDirection: 'row', gap: space.sm },
  wide: { flex: 2 },
  narrow: { flex: 1 },
});
