import { useRouter } from 'expo-router';
import { he } from '@/i18n/he';
import { permissionsFor } from '@/permissions/permissions-address';
import { useApp } from '@/screen/use-app';
import { Stack, space } from '@/ui';
import { Remark } from './remark';

/** Why the night that runs is not being recorded, and how it can be. */
export function RecordingState({ mayRecord }: { mayRecord: boolean }) {
  const { tonight } = useApp();
  const { recording, isForgotten, sound, working } = tonight;
  const { sleep } = he;
  const router = useRouter();
  const isDenied = recording === 'refused' || (sound.isOn === true && !mayRecord);
  return (
    <Stack gap={space.md}>
      {isDenied ? (
        <Remark
          text={sleep.micDeniedActive}
          actionLabel={sleep.openPermissions}
          onAction={() => router.push(permissionsFor('microphone'))}
        />
      ) : null}
      {recording === 'ended-early' ? <Remark text={sleep.recordingStoppedEarly} /> : null}
      {recording === 'paused' ? <Remark text={sleep.recordingPaused} /> : null}
      {isForgotten ? null : (
        <Remark
          text={sleep.resumeRecordingNote}
          actionLabel={sleep.resumeRecording}
          isBusy={working === 'record'}
          onAction={tonight.resumeRecording}
        />
      )}
    </Stack>
  );
}
