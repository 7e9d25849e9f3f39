import { useRouter } from 'expo-router';
import { useApp } from '@/shell/use-app';
import { Badge, Banner, Button, Card, Row, Stack, space, Txt } from '@/ui';
import { useNotificationSwitch } from './use-notification-switch';

/** The number of the day, to be seen without opening the application. */
export function NotificationCard() {
  const { permissionsHub, settings, stepsDashboard } = useApp().strings;
  const router = useRouter();
  const { isShown, changing, feedback, enable, disable } = useNotificationSwitch();
  return (
    <Card>
      <Stack>
        <Row justify="space-between" align="flex-start">
          <Txt variant="h3" weight="bold" style={{ flex: 1 }}>
            {stepsDashboard.notificationTitle}
          </Txt>
          {isShown ? <Badge tone="success" label={stepsDashboard.notificationEnabled} /> : null}
        </Row>
        <Stack gap={space.xs}>
          <Txt variant="bodySm">{stepsDashboard.notificationBody}</Txt>
          <Txt variant="caption" tone="muted">
            {stepsDashboard.notificationPrivacy}
          </Txt>
        </Stack>
        <Button
          variant={isShown ? 'secondary' : 'primary'}
          label={isShown ? stepsDashboard.notificationRefresh : stepsDashboard.notificationEnable}
          loading={changing}
          onPress={enable}
        />
        {isShown ? (
          <Button
            variant="ghost"
            label={stepsDashboard.notificationDisable}
            disabled={changing}
            onPress={disable}
          />
        ) : null}
        {feedback === 'on' ? (
          <Banner tone="success" title={stepsDashboard.notificationSaved} />
        ) : null}
        {feedback === 'failed' ? (
          <Banner tone="warning" title={stepsDashboard.notificationFailed} />
        ) : null}
        {feedback === 'denied' ? (
          <>
            <Banner tone="warning" title={settings.notificationsDenied} />
            <Button
              variant="secondary"
              label={permissionsHub.title}
              onPress={() => router.push('/settings/permissions')}
            />
          </>
        ) : null}
      </Stack>
    </Card>
  );
}
