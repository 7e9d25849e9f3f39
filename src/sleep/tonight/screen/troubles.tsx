import { useRouter } from 'expo-router';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { Remark } from './remark';

/** What keeps the night from being measured, or from ending. */
export function NightTroubles() {
  const { tonight } = useApp();
  const { sleep, permissionsHub } = he;
  const router = useRouter();
  switch (tonight.trouble) {
    case 'not-started':
      return <Remark text={sleep.nightStartFailed} />;
    case 'not-finished':
      return <Remark text={sleep.nightFinishFailed} />;
    case 'still-finishing':
      return <Remark text={sleep.nightStopTakingLong} />;
    case 'not-measured':
      return (
        <Remark
          text={sleep.nativeMeasurementStartFailed}
          actionLabel={permissionsHub.title}
          onAction={() => router.push('/settings/permissions')}
        />
      );
    default:
      return null;
  }
}
