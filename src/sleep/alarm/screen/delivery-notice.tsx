import { useRouter } from 'expo-router';
import { he } from '@/i18n/he';
import { Banner } from '@/ui';
import type { AlarmDeliveryStatus } from '../alarm-delivery';
import { sleepAlarmTestMessageKey, sleepAlarmTestNeedsSettings } from '../alarm-test';

/** Names the setting that keeps the phone from ringing, with a button to the permissions screen. */
export function DeliveryNotice({ status }: { status: AlarmDeliveryStatus | null }) {
  const { sleep } = he;
  const router = useRouter();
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
