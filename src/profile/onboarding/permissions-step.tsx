import { useRouter } from 'expo-router';
import { he } from '@/i18n/he';
import { Button, Card, Stack, space, Txt } from '@/ui';
import { StepIntro } from './step-intro';

export function PermissionsStep() {
  const { onboarding, permissionsHub } = he;
  const router = useRouter();
  const names = [
    permissionsHub.stepsTitle,
    permissionsHub.notifications.title,
    permissionsHub.camera.title,
    permissionsHub.microphone.title,
    permissionsHub.screenTime.title,
  ];
  return (
    <>
      <StepIntro title={onboarding.permissionsTitle} subtitle={onboarding.permissionsBody} />
      <Card>
        <Stack gap={space.sm}>
          {names.map((name) => (
            <Txt key={name}>{`• ${name}`}</Txt>
          ))}
        </Stack>
      </Card>
      <Stack gap={space.sm} style={{ marginTop: 'auto', paddingTop: space.xxl }}>
        <Button
          size="lg"
          label={onboarding.openPermissions}
          onPress={() => router.push('/settings/permissions')}
        />
        <Button
          variant="secondary"
          label={onboarding.permissionsContinue}
          onPress={() => router.replace('/')}
        />
        <Txt variant="caption" tone="muted">
          {onboarding.permissionsOptional}
        </Txt>
      </Stack>
    </>
  );
}
