import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { InlineNotice, PermissionNotice } from './inline-notice';

/** The message for `tonight.problem`. */
export function NightProblems() {
  const { tonight } = useApp();
  const { sleep, permissionsHub } = he;
  switch (tonight.problem) {
    case 'not-started':
      return <InlineNotice text={sleep.nightStartFailed} />;
    case 'not-finished':
      return <InlineNotice text={sleep.nightFinishFailed} />;
    case 'still-finishing':
      return <InlineNotice text={sleep.nightStopTakingLong} />;
    case 'not-measured':
      return (
        <PermissionNotice
          text={sleep.nativeMeasurementStartFailed}
          actionLabel={permissionsHub.title}
        />
      );
    default:
      return null;
  }
}
