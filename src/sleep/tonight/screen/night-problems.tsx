import { useRouter } from 'expo-router';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { InlineNotice } from './inline-notice';

/** The message for `tonight.problem`. */
export function NightProblems() {
  const { tonight } = useApp();
  const { sleep, permissionsHub } = he;
  const router = useRouter();
  switch (tonight.problem) {
    case 'not-started':
      return <InlineNotice text={sleep.nightStartFailed} />;
    case 'not-finished':
      return <InlineNotice text={sleep.nightFinishFailed} />;
    case 'still-finishing':
      return <InlineNotice text={sleep.nightStopTakingLong} />;
    case 'not-measured':
      return (
        <InlineNotice
          text={sleep.nativeMeasurementStartFailed}
          actionLabel={permissionsHub.title}
          onAction={() => router.push('/settings/permissions')}
        />
      );
    default:
      return null;
  }
}
