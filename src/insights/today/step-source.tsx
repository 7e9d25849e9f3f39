import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { deliversSteps, stepSourcePresentation } from '@/health/step-source-presentation';
import { permissionsFor } from '@/settings/permissions-address';
import { useApp } from '@/shell/use-app';
import {
  Badge,
  Button,
  hitTarget,
  Pressable,
  pressed,
  Row,
  Stack,
  space,
  Txt,
  useTheme,
} from '@/ui';
import { StepSourceDetails } from './step-source-details';
import { WalkMode } from './walk-mode';

export type StepsConnection = 'checking' | 'off' | 'on';

/** Whether steps arrive by themselves. */
export function useStepsConnection(): StepsConnection {
  const { session, healthStatus, stepSource } = useApp();
  if (session.isDemo) return 'on';
  if (stepSource.supported) return stepSource.running ? 'on' : 'off';
  if (!healthStatus) return 'checking';
  return deliversSteps(healthStatus) ? 'on' : 'off';
}

/**
 * The one thing to do about the steps, and once it is done a quiet line in its place: both are
 * equally high, since the source answers when the day is already drawn.
 */
export function StepSource({ connection }: { connection: StepsConnection }) {
  const { session, stepSource, strings } = useApp();
  const { health, today } = strings;
  const router = useRouter();

  if (session.isDemo) {
    return (
      <Row wrap>
        <Badge tone="demo" label={`${today.stepsSource}: ${health.demoAdapter}`} />
      </Row>
    );
  }
  if (connection === 'off') {
    return (
      <Button
        label={stepSource.supported ? today.stepsStart : today.connectSource}
        onPress={() => router.push(permissionsFor('steps'))}
      />
    );
  }
  return <HowStepsAreCounted />;
}

const BUTTON_EDGE = space.sm + StyleSheet.hairlineWidth;

function HowStepsAreCounted() {
  const { stepSource, strings } = useApp();
  const { refresh } = strings;
  const { leading } = useTheme();
  const [isOpen, setOpen] = useState(false);
  const buttonHeight = Math.max(hitTarget, leading('body') + 2 * BUTTON_EDGE);
  return (
    <Stack gap={space.md}>
      <Pressable
        role="button"
        aria-expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
        style={(state) => [styles.line, { minHeight: buttonHeight }, state.pressed && pressed]}
      >
        <Txt variant="bodySm" tone="muted" style={styles.question}>
          {refresh.stepsDetails}
        </Txt>
        <SourceState />
        <Txt aria-hidden tone="muted">
          {isOpen ? '−' : '+'}
        </Txt>
      </Pressable>
      {stepSource.running && stepSource.foregroundOnly ? <WalkMode /> : null}
      {isOpen ? <StepSourceDetails /> : null}
    </Stack>
  );
}

/** Says nothing until the source has answered, mostly after a moment. */
function SourceState() {
  const { healthStatus, stepSource, strings } = useApp();
  const { today } = strings;
  const { supported, hasSignal, foregroundOnly, walkMode } = stepSource;

  if (!supported) {
    if (!healthStatus) return null;
    const { label, tone } = stepSourcePresentation(healthStatus, strings);
    return <Badge tone={tone} label={label} />;
  }
  return (
    <View style={styles.badges}>
      {hasSignal ? (
        <Badge tone="success" icon="●" label={today.stepsCounting} />
      ) : (
        <Badge icon="⟳" label={today.stepsWaiting} />
      )}
      {foregroundOnly && walkMode ? <Badge tone="success" label={today.stepsWalkOn} /> : null}
      {foregroundOnly && !walkMode ? <Badge label={today.stepsForegroundOnly} /> : null}
    </View>
  );
}

const styles = StyleSheet.create({
  line: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  question: { flex: 1 },
  badges: { flexShrink: 1, gap: space.xs },
});
