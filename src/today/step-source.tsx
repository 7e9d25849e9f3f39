import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { permissionsFor } from '@/permissions/permissions-address';
import { deliversSteps, stepSourcePresentation } from '@/permissions/step-source-presentation';
import { useApp } from '@/screen/use-app';
import { Badge, Button, hitTarget, Pressable, pressed, Stack, space, Txt, useTheme } from '@/ui';
import { StepSourceDetails } from './step-source-details';
import { WalkMode } from './walk-mode';

export type StepsConnection = 'checking' | 'off' | 'on';

/** Whether steps arrive by themselves. */
export function useStepsConnection(): StepsConnection {
  const { healthStatus, stepCounting } = useApp();
  if (stepCounting.supported) return stepCounting.running ? 'on' : 'off';
  if (!healthStatus) return 'checking';
  return deliversSteps(healthStatus) ? 'on' : 'off';
}

/**
 * The one thing to do about the steps, and once it is done a quiet line in its place: both are
 * equally high, since the source answers when the day is already drawn.
 */
export function StepSource({ connection }: { connection: StepsConnection }) {
  const { stepCounting } = useApp();
  const { today } = he;
  const router = useRouter();
  if (connection === 'off') {
    return (
      <Button
        label={stepCounting.supported ? today.stepsStart : today.connectSource}
        onPress={() => router.push(permissionsFor('steps'))}
      />
    );
  }
  return (
    <>
      {stepCounting.running && stepCounting.foregroundOnly ? <WalkMode /> : null}
      <HowStepsAreCounted />
    </>
  );
}

const BUTTON_EDGE = space.sm + StyleSheet.hairlineWidth;

function HowStepsAreCounted() {
  const { refresh } = he;
  const { leading, textScale } = useTheme();
  const [isOpen, setOpen] = useState(false);
  const buttonHeight = Math.max(hitTarget, leading('body') + 2 * BUTTON_EDGE);
  // Beside the state, which comes later, the question takes a second line.
  const questionHeight = textScale > 1.1 ? 2 * leading('bodySm') : 0;
  return (
    <Stack gap={space.md}>
      <Pressable
        role="button"
        aria-expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
        style={(state) => [
          styles.line,
          { minHeight: Math.max(buttonHeight, questionHeight) },
          state.pressed && pressed,
        ]}
      >
        <Txt variant="bodySm" tone="muted" style={styles.question}>
          {refresh.stepsDetails}
        </Txt>
        <SourceState />
        <Txt aria-hidden tone="muted">
          {isOpen ? '−' : '+'}
        </Txt>
      </Pressable>
      {isOpen ? <StepSourceDetails /> : null}
    </Stack>
  );
}

/** Says nothing until the source has answered, mostly after a moment. */
function SourceState() {
  const { healthStatus, stepCounting } = useApp();
  const { today } = he;
  const { supported, hasSignal, foregroundOnly, walkMode } = stepCounting;

  if (!supported) {
    if (!healthStatus) return null;
    const { label, tone } = stepSourcePresentation(healthStatus);
    return <Badge tone={tone} label={label} />;
  }
  return (
    <>
      {hasSignal ? (
        <Badge tone="success" icon="●" label={today.stepsCounting} />
      ) : (
        <Badge icon="⟳" label={today.stepsWaiting} />
      )}
      {foregroundOnly && walkMode ? <Badge tone="success" label={today.stepsWalkOn} /> : null}
      {foregroundOnly && !walkMode ? <Badge label={today.stepsForegroundOnly} /> : null}
    </>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  question: { flex: 1 },
});
