import { useRouter } from 'expo-router';
import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { stepSourcePresentation } from '@/permissions/step-source-presentation';
import { useApp } from '@/screen/use-app';
import { Banner, Button, Row, Stack, space, Txt } from '@/ui';

/** For whoever wants to know: how the steps are counted, and where to change it. */
export function StepSourceDetails() {
  const { healthStatus, stepCounting } = useApp();
  const { permissionsHub, refresh, stepsDashboard, today } = he;
  const { supported, foregroundOnly } = stepCounting;
  const router = useRouter();
  const supportedHint = foregroundOnly ? today.stepsWalkHint : refresh.stepsNativeHint;

  return (
    <Stack gap={space.md}>
      <Txt variant="caption" tone="muted">
        {supported ? supportedHint : stepSourcePresentation(healthStatus).body}
      </Txt>
      {supported && foregroundOnly ? (
        <Banner title={today.stepsBackgroundMissing} body={today.stepsForegroundOnlyBody} />
      ) : null}
      <Row wrap gap={space.md} align="stretch">
        <Button
          variant="secondary"
          label={permissionsHub.title}
          onPress={() => router.push('/settings/permissions')}
          style={styles.sharing}
        />
        <Button
          variant="secondary"
          label={stepsDashboard.open}
          onPress={() => router.push('/steps-tab')}
          style={styles.sharing}
        />
      </Row>
    </Stack>
  );
}

const styles = StyleSheet.create({
  // Beside each other where both fit, whole in any case.
  sharing: { flexGrow: 1, alignSelf: 'auto', paddingHorizontal: space.lg },
});
