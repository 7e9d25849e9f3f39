import { useRouter } from 'expo-router';
import { useApp } from '@/shell/use-app';
import type { AlarmDeliveryStatus } from '@/sleep/alarm/alarm-delivery';
import { sleepAlarmTestMessageKey, sleepAlarmTestNeedsSettings } from '@/sleep/alarm/alarm-test';
import { Banner } from '@/ui';

type DeliveryNoticeProps = { status: AlarmDeliveryStatus | null; onRetry(): void };

/** What keeps the phone from ringing, and the way to where it can be mended. */
export function DeliveryNotice({ status, onRetry }: DeliveryNoticeProps) {
  const { common, sleep } = useApp().strings;
  const router = useRouter();
  if (status === 'failed') {
    return (
      <Banner
        tone="danger"
        title={sleep.alarmNotificationFailed}
        actionLabel={common.retry}
        onAction={onRetry}
      />
    );
  }
  if (!status || !sleepAlarmTestNeedsSettings(status)) return null;
  return (
    <Banner
      tone="warning"
      title={sleep[sleepAlarmTestMessageKey(status)]}
      actionLabel={sleep.openPermissions}
      onAction={() => router.push('/settings/permissions')}
    />
  );
}
