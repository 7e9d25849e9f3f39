import { useRouter } from 'expo-router';
import { permissionsFor } from '@/settings/permissions-address';
import { useApp } from '@/shell/use-app';
import { Remark } from './remark';

/** What keeps the night from being measured, or from ending. */
export function NightTroubles() {
  const { tonight, strings } = useApp();
  const { sleep, permissionsHub } = strings;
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
          onAction={() => router.push(permissionsFor('activity'))}
        />
      );
    default:
      return null;
  }
}
