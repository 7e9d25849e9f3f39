import { he } from '@/i18n/he';
import {
  type PersistentNotification,
  useNotificationSwitch,
} from '@/permissions/use-notification-switch';
import { ToggleRow, Txt } from '@/ui';

type TrayToggleProps = {
  title: string;
  subtitle?: string;
  toggle: ReturnType<typeof useTrayToggle>;
};

/** Switches a notification that stays in the tray. The warning says why it could not be switched on. */
export function useTrayToggle(notification: PersistentNotification, failed: string) {
  const { isShown, feedback, enable, disable } = useNotificationSwitch(notification);
  const warnings = { denied: he.settings.notificationsDenied, failed };
  const warning =
    !isShown && (feedback === 'denied' || feedback === 'failed') ? warnings[feedback] : null;
  return { isShown, warning, turn: (on: boolean) => void (on ? enable() : disable()) };
}

export function TrayToggle({ title, subtitle, toggle }: TrayToggleProps) {
  const { isShown, warning, turn } = toggle;
  return (
    <>
      <ToggleRow title={title} subtitle={subtitle} value={isShown} onValueChange={turn} />
      {warning ? (
        <Txt variant="caption" tone="warning" aria-live="polite">
          {warning}
        </Txt>
      ) : null}
    </>
  );
}
