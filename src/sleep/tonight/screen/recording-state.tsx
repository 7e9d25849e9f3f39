import { useRouter } from 'expo-router';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { Remark } from './remark';

/** Why the night that runs is not being recorded, and how it can be. */
export function RecordingState({ mayRecord }: { mayRecord: boolean }) {
  const { tonight } = useApp();
  const { recording, isForgotten, sound, working } = tonight;
  const { sleep } = he;
  const router = useRouter();
  if (!mayRecord && (sound.isOn || recording === 'refused')) {
    return (
      <Remark
        text={sleep.micDeniedActive}
        actionLabel={sleep.openPermissions}
        onAction={() => router.push('/settings/permissions')}
      />
    );
  }
  const reason = recording === 'ended-early' ? sleep.recordingStoppedEarly : sleep.recordingPaused;
  if (isForgotten) return <Remark text={reason} />;
  return (
    <Remark
      text={`${reason} ${sleep.resumeRecordingNote}`}
      actionLabel={sleep.resumeRecording}
      isBusy={working === 'record'}
      onAction={tonight.resumeRecording}
    />
  );
}
