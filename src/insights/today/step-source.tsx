import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { stepSourcePresentation } from '@/health/step-source-presentation';
import { useApp } from '@/shell/use-app';
import {
  Badge,
  Banner,
  Button,
  hitTarget,
  Pressable,
  pressed,
  Row,
  Stack,
  StepsIcon,
  space,
  Txt,
  useTheme,
} from '@/ui';

/** Whether steps are being counted, and where they come from. */
export function StepSourceBadges() {
  const { session, healthStatus, stepSource, strings } = useApp();
  const { health, today } = strings;
  const { supported, running, hasSignal, foregroundOnly, walkMode } = stepSource;

  if (session.isDemo) {
    return (
      <Row wrap>
        <Badge tone="demo" label={`${today.stepsSource}: ${health.demoAdapter}`} />
      </Row>
    );
  }
  if (!supported) {
    const { label, tone } = stepSourcePresentation(healthStatus, strings);
    return (
      <Row wrap>
        <Badge tone={tone} label={label} />
      </Row>
    );
  }
  if (!running) {
    return (
      <Row wrap>
        <Badge tone="warning" icon="⟳" label={today.stepsOff} />
      </Row>
    );
  }
  return (
    <Row wrap>
      {hasSignal ? (
        <Badge tone="success" icon="●" label={today.stepsCounting} />
      ) : (
        <Badge icon="⟳" label={today.stepsWaiting} />
      )}
      {foregroundOnly && walkMode ? <Badge tone="success" label={today.stepsWalkOn} /> : null}
      {foregroundOnly && !walkMode ? <Badge label={today.stepsForegroundOnly} /> : null}
    </Row>
  );
}

export function StepSourceControls() {
  const { healthStatus, stepSource, strings } = useApp();
  const { permissionsHub, stepsDashboard, today } = strings;
  const { supported, running, foregroundOnly } = stepSource;
  const router = useRouter();
  const openPermissions = () => router.push('/settings/permissions');
  return (
    <Stack gap={space.md}>
      {supported && !running ? (
        <Stack gap={space.sm}>
          <Button label={today.stepsStart} onPress={openPermissions} />
          <Txt variant="caption" tone="muted">
            {foregroundOnly ? today.stepsStartHint : today.stepsNativeStartHint}
          </Txt>
        </Stack>
      ) : null}
      {running && foregroundOnly ? <WalkMode /> : null}
      {supported ? null : (
        <Txt variant="caption" tone="muted">
          {stepSourcePresentation(healthStatus, strings).body}
        </Txt>
      )}
      <Row wrap gap={space.md} align="stretch">
        <Button
          variant="secondary"
          label={permissionsHub.title}
          onPress={openPermissions}
          style={styles.sharing}
        />
        <Button
          variant="secondary"
          label={stepsDashboard.open}
          onPress={() => router.push('/steps-tab')}
          style={styles.sharing}
        />
      </Row>
      <StepsExplanation />
    </Stack>
  );
}

/** Keeps the screen on, for phones that count only while it is. */
function WalkMode() {
  const { setWalkMode, stepSource, strings } = useApp();
  const { refresh, today } = strings;
  const { colors } = useTheme();
  const { walkMode } = stepSource;
  const [hasFailed, setFailed] = useState(false);
  return (
    <Stack gap={space.sm}>
      <Button
        variant={walkMode ? 'secondary' : 'primary'}
        label={walkMode ? today.stepsWalkStop : today.stepsWalkStart}
        icon={<StepsIcon color={walkMode ? colors.text : colors.onAction} />}
        onPress={() => {
          const isOn = setWalkMode(!walkMode);
          setFailed(!walkMode && !isOn);
        }}
      />
      <Txt variant="caption" tone="muted">
        {hasFailed ? today.stepsWalkFailed : refresh.walkHintShort}
      </Txt>
    </Stack>
  );
}

function StepsExplanation() {
  const { healthStatus, stepSource, strings } = useApp();
  const { refresh, today } = strings;
  const { supported, foregroundOnly } = stepSource;
  const [isOpen, setOpen] = useState(false);

  const supportedHint = foregroundOnly ? today.stepsWalkHint : refresh.stepsNativeHint;
  return (
    <Stack gap={space.sm}>
      <Pressable
        role="button"
        aria-expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
        style={(state) => [styles.disclosure, state.pressed && pressed]}
      >
        <Txt variant="bodySm" weight="medium" style={styles.question}>
          {refresh.stepsDetails}
        </Txt>
        <Txt aria-hidden tone="muted">
          {isOpen ? '−' : '+'}
        </Txt>
      </Pressable>
      {isOpen ? (
        <Txt variant="caption" tone="muted">
          {supported ? supportedHint : stepSourcePresentation(healthStatus, strings).body}
        </Txt>
      ) : null}
      {isOpen && supported && foregroundOnly ? (
        <Banner title={today.stepsBackgroundMissing} body={today.stepsForegroundOnlyBody} />
      ) : null}
    </Stack>
  );
}

const styles = StyleSheet.create({
  // Beside each other where both fit, whole in any case.
  sharing: { flexGrow: 1, alignSelf: 'auto', paddingHorizontal: space.lg },
  disclosure: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    minHeight: hitTarget,
    // The room that a finger needs and the eye does not.
    marginVertical: -space.sm,
  },
  question: { flex: 1 },
});
