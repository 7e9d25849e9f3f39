import { useRouter } from 'expo-router';
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { stepSourcePresentation } from '@/permissions/step-source-presentation';
import { useApp } from '@/screen/use-app';
import { Badge, Banner, Button, hitTarget, Pressable, pressed, Row, Stack, space, Txt } from '@/ui';
import { WalkMode } from './walk-mode';

/** The step source with its state, and links to its settings. */
export function StepSource() {
  const { session, stepSource } = useApp();
  const { supported, running, foregroundOnly } = stepSource;
  return (
    <>
      <Row wrap>
        <SourceState />
      </Row>
      {session.isDemo ? null : (
        <>
          {supported && !running ? <StartCounting /> : null}
          {running && foregroundOnly ? <WalkMode /> : null}
          <SourceChoice />
        </>
      )}
    </>
  );
}

function SourceState() {
  const { session, healthStatus, stepSource } = useApp();
  const { health, today } = he;
  const { supported, running, hasSignal, foregroundOnly, walkMode } = stepSource;

  if (session.isDemo) {
    return <Badge tone="demo" label={`${today.stepsSource}: ${health.demoAdapter}`} />;
  }
  if (!supported) {
    const { label, tone } = stepSourcePresentation(healthStatus);
    return <Badge tone={tone} label={label} />;
  }
  if (!running) return <Badge tone="warning" icon="⟳" label={today.stepsOff} />;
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

function StartCounting() {
  const { foregroundOnly } = useApp().stepSource;
  const { today } = he;
  const router = useRouter();
  return (
    <Stack gap={space.sm}>
      <Button label={today.stepsStart} onPress={() => router.push('/settings/permissions')} />
      <Txt variant="caption" tone="muted">
        {foregroundOnly ? today.stepsStartHint : today.stepsNativeStartHint}
      </Txt>
    </Stack>
  );
}

function SourceChoice() {
  const { healthStatus, stepSource } = useApp();
  const { permissionsHub, refresh, stepsDashboard } = he;
  const router = useRouter();
  const [isOpen, setOpen] = useState(false);
  return (
    <Stack gap={space.md}>
      {stepSource.supported ? null : (
        <Txt variant="caption" tone="muted">
          {stepSourcePresentation(healthStatus).body}
        </Txt>
      )}
      <Row wrap gap={space.md} align="stretch">
        <Button
          variant="secondary"
          label={permissionsHub.title}
          onPress={() => router.push('/settings/permissions')}
          style={styles.link}
        />
        <Button
          variant="secondary"
          label={stepsDashboard.open}
          onPress={() => router.push('/steps-tab')}
          style={styles.link}
        />
      </Row>
      <Pressable
        role="button"
        aria-expanded={isOpen}
        onPress={() => setOpen(!isOpen)}
        style={(state) => [styles.line, state.pressed && pressed]}
      >
        <Txt variant="bodySm" tone="muted" style={styles.question}>
          {refresh.stepsDetails}
        </Txt>
        <Txt aria-hidden tone="muted">
          {isOpen ? '−' : '+'}
        </Txt>
      </Pressable>
      {isOpen ? <SourceDetails /> : null}
    </Stack>
  );
}

/** Explains how the steps are counted. */
function SourceDetails() {
  const { healthStatus, stepSource } = useApp();
  const { refresh, today } = he;
  const { supported, foregroundOnly } = stepSource;
  const supportedHint = foregroundOnly ? today.stepsWalkHint : refresh.stepsNativeHint;
  return (
    <>
      <Txt variant="caption" tone="muted">
        {supported ? supportedHint : stepSourcePresentation(healthStatus).body}
      </Txt>
      {supported && foregroundOnly ? (
        <Banner title={today.stepsBackgroundMissing} body={today.stepsForegroundOnlyBody} />
      ) : null}
    </>
  );
}

const styles = StyleSheet.create({
  // Side by side if both fit, else one below the other.
  link: { flexGrow: 1, alignSelf: 'auto', paddingHorizontal: space.lg },
  line: { flexDirection: 'row', alignItems: 'center', gap: space.sm, minHeight: hitTarget },
  question: { flex: 1 },
});
