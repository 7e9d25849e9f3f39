import { useRouter } from 'expo-router';
import { he } from '@/i18n/he';
import { Badge, Banner, Button, Card, Row, Stack, space, Txt } from '@/ui';
import { type PersistentNotification, useNotificationSwitch } from './use-notification-switch';

type TextName =
  'Title' | 'Body' | 'Enabled' | 'Enable' | 'Refresh' | 'Disable' | 'Saved' | 'Failed';

type NotificationCardProps = {
  notification: PersistentNotification;
  texts: Record<`notification${TextName}`, string>;
  /** Additional text below the description. */
  note?: string;
  /** Makes the button the primary one of the screen. */
  isMain?: boolean;
  /** Prefix of the test ids of the card and its main button. */
  testID?: string;
};

/** Explains a persistent notification and switches it on and off. */
export function NotificationCard({
  notification,
  texts,
  note,
  isMain = false,
  testID,
}: NotificationCardProps) {
  const { permissionsHub, settings } = he;
  const router = useRouter();
  const { isShown, canDisable, changing, feedback, enable, disable } =
    useNotificationSwitch(notification);
  return (
    <Card testID={testID && `${testID}-controls`}>
      <Stack>
        <Row justify="space-between" align="flex-start">
          <Txt variant="h3" weight="bold" style={{ flex: 1 }}>
            {texts.notificationTitle}
          </Txt>
          {isShown ? <Badge label={texts.notificationEnabled} /> : null}
        </Row>
        <Stack gap={space.xs}>
          <Txt variant="bodySm">{texts.notificationBody}</Txt>
          {note ? (
            <Txt variant="caption" tone="muted">
              {note}
            </Txt>
          ) : null}
        </Stack>
        {feedback === 'on' ? <Banner tone="success" title={texts.notificationSaved} /> : null}
        {feedback === 'denied' ? (
          <Banner tone="warning" title={settings.notificationsDenied} />
        ) : null}
        {feedback === 'failed' || feedback === 'unsupported' ? (
          <Banner tone="warning" title={texts.notificationFailed} />
        ) : null}
        <Button
          testID={testID && `${testID}-enable`}
          variant={isMain && !isShown ? 'primary' : 'secondary'}
          label={isShown ? texts.notificationRefresh : texts.notificationEnable}
          loading={changing}
          onPress={enable}
        />
        {feedback === 'denied' ? (
          <Button
            variant="secondary"
            label={permissionsHub.title}
            onPress={() => router.push('/settings/permissions')}
          />
        ) : null}
        {canDisable ? (
          <Button
            variant="ghost"
            label={texts.notificationDisable}
            disabled={changing}
            onPress={disable}
          />
        ) : null}
      </Stack>
    </Card>
  );
}
