import { useRouter } from 'expo-router';
import { he } from '@/i18n/he';
import { PermissionNotice } from '@/sleep/tonight/screen/inline-notice';
import { Banner, Txt } from '@/ui';
import type { AlarmDeliveryStatus } from '../alarm-delivery';
import { sleepAlarmTestMessageKey, sleepAlarmTestNeedsSettings } from '../alarm-test';

/** Why the phone will not ring, or not in time. */
export function DeliveryNotice({ status }: { status: AlarmDeliveryStatus | null }) {
  const { sleep } = he;
  const router = useRouter();
  if (status === 'failed') {
    return (
      <Txt variant="caption" tone="danger">
        {sleep.alarmNotificationFailed}
      </Txt>
    );
  }
  if (!status || !sleepAlarmTestNeedsSettings(status)) return null;
  const reason = sleep[sleepAlarmTestMessageKey(status)];
  if (status === 'no-permission') return <PermissionNotice text={reason} tone="danger" />;
  return (
    <Banner
      tone="warning"
      title={reason}
      actionLabel={sleep.openPermissions}
      onAction={() => router.push('/settings/permissions')}
    />
  );
}
