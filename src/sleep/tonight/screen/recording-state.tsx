import { useRouter } from 'expo-router';
import { he } from '@/i18n/he';
import { permissionPage } from '@/permissions/permission-page';
import { useApp } from '@/screen/use-app';
import { InlineNotice } from './inline-notice';

/** Why the active night is not being recorded, with a button to change that. */
export function RecordingState({ mayRecord }: { mayRecord: boolean }) {
  const { tonight } = useApp();
  const { recording, isStale, sound, working } = tonight;
  const { sleep } = he;
  const router = useRouter();
  if (!mayRecord && (sound.isOn || recording === 'refused')) {
    return (
      <InlineNotice
        text={sleep.micDeniedActive}
        actionLabel={sleep.openPermissions}
        onAction={() => router.push(permissionPage('microphone'))}
      />
    );
  }
  const reason = recording === 'ended-early' ? sleep.recordingStoppedEarly : sleep.recordingPaused;
  if (isStale) return <InlineNotice text={reason} />;
  return (
    <InlineNotice
      text={`${reason} ${sleep.resumeRecordingNote}`}
      actionLabel={sleep.resumeRecording}
      isBusy={working === 'record'}
      onAction={tonight.resumeRecording}
    />
  );
}
