import { useRouter } from 'expo-router';
import { he } from '@/i18n/he';
import type { MotionAvailability } from '@/sleep/measure/motion-sensor';
import { Banner } from '@/ui';

/** Shown when motion cannot be measured with the screen off. */
export function MotionNotice({ motion }: { motion: MotionAvailability }) {
  const { sleep, permissionsHub } = he;
  const router = useRouter();
  if (motion === 'continuous') return null;
  const isUnavailable = motion === 'unavailable';
  return (
    <Banner
      tone={isUnavailable ? 'warning' : 'info'}
      title={isUnavailable ? sleep.nativeMeasurementUnavailableTitle : sleep.backgroundTitle}
      body={isUnavailable ? sleep.nativeMeasurementUnavailableBody : sleep.backgroundBody}
      actionLabel={permissionsHub.title}
      onAction={() => router.push('/settings/permissions')}
    />
  );
}
