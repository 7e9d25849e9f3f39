import type { PropsWithChildren } from 'react';
import { StyleSheet, View } from 'react-native';
import { he } from '@/i18n/he';
import { Banner, Button, Stack, space, useTheme } from '@/ui';
import type { Onboarding } from './use-onboarding';

/** Stays in sight while the content scrolls behind it. */
function ButtonBar({ children }: PropsWithChildren) {
  const { colors } = useTheme();
  return (
    <Stack gap={space.sm} style={[styles.bar, { borderColor: colors.border }]}>
      {children}
    </Stack>
  );
}

export function StartButton({ wizard }: { wizard: Onboarding }) {
  return (
    <ButtonBar>
      <Button size="lg" label={he.onboarding.start} onPress={wizard.next} />
    </ButtonBar>
  );
}

type StepButtonsProps = { wizard: Onboarding; sideBySide: boolean };

/** The next and back buttons, with a warning when an answer has to be corrected first. */
export function StepButtons({ wizard, sideBySide }: StepButtonsProps) {
  const { common } = he;
  const { warning, isLastQuestion, canContinue, busy, next, back } = wizard;
  return (
    <ButtonBar>
      {warning ? <Banner tone="warning" title={warning} /> : null}
      <View style={sideBySide ? styles.row : styles.column}>
        <Button
          size="lg"
          label={common.next}
          loading={busy && isLastQuestion}
          disabled={!canContinue}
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
    </ButtonBar>
  );
}

const styles = StyleSheet.create({
  // Full width, like the content behind it.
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
