import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { InlineNotice, PermissionNotice } from './inline-notice';

/** Why the active night is not being recorded, with buttons to change that. */
export function RecordingState({ mayRecord }: { mayRecord: boolean }) {
  const { tonight } = useApp();
  const { recording, isStale, sound, working } = tonight;
  const { sleep } = he;
  const reasons = {
    paused: sleep.recordingPaused,
    'ended-early': sleep.recordingStoppedEarly,
    refused: null,
    runs: null,
  };
  const reason = recording && reasons[recording];
  return (
    <>
      {recording === 'refused' || (sound.isOn && !mayRecord) ? (
        <PermissionNotice text={sleep.micDeniedActive} />
      ) : null}
      {isStale ? null : (
        <InlineNotice
          text={sleep.resumeRecordingNote}
          actionLabel={sleep.resumeRecording}
          isBusy={working === 'record'}
          onAction={tonight.resumeRecording}
        />
      )}
      {reason ? <InlineNotice text={reason} /> : null}
    </>
  );
}
