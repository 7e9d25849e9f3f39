/*
 * Shows the form for the draft of an alarm: its time, days, sound and smart window, followed by
 * the buttons to cancel, delete and save. The form holds no values itself. Each section reads from
 * the draft and sends its change to `editing.patch`, and the changed draft comes back through the
 * props. Saving, closing and removing are left to `editing` too.
 */
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { ConfirmButton } from '@/sleep/screen/confirm-button';
import { Banner, Button, Divider, ScreenBar, Stack, space, Txt } from '@/ui';
import type { AlarmDraft } from '../alarm-draft';
import { AlarmTimeWheel } from '../alarm-time-wheel';
import { AlarmDays } from './alarm-days';
import { AlarmSoundChoice } from './alarm-sound-choice';
import { EditorSection } from './editor-section';
import { SmartWake } from './smart-wake';
import type { Alarms } from './use-alarms';

/**
 * `AlarmCard` renders the editor only while this alarm has a draft, so `draft` is not null here.
 */
type AlarmEditorProps = { draft: AlarmDraft; control: Alarms };

/** A change of time or days also turns the alarm on, since it is meant to ring then. */
export function AlarmEditor({ draft, control }: AlarmEditorProps) {
  // Needed only to know whether an alarm is ringing, which hides the bar with the save button and
  // its failure message.
  const { tonight } = useApp();
  const { sleep, uxRefresh } = he;
  // A patch names only the fields that change. Those for sound and window leave `enabled` out, so
  // an alarm that is off stays off when its sound is changed.
  const { editing } = control;
  // A new alarm has nothing saved that could be deleted, so it gets no delete button.
  const { alarm, isNew } = draft;
  // No press gets through while the draft is being saved, so it can't change under way. The cancel
  // button is disabled as well, because `pointerEvents` doesn't stop a keyboard.
  return (
    <Stack gap={space.lg} style={{ pointerEvents: editing.isSaving ? 'none' : 'auto' }}>
      <Divider />
      <EditorSection title={sleep.alarmAt} hint={uxRefresh.alarmTimeHint}>
        <AlarmTimeWheel
          wakeTime={alarm.wakeTime}
          onChange={(wakeTime) => editing.patch({ wakeTime, enabled: true })}
          hourLabel={sleep.alarmWheelHours}
          minuteLabel={sleep.alarmWheelMinutes}
        />
      </EditorSection>
      <AlarmDays
        weekdays={alarm.weekdays}
        onChange={(weekdays) => editing.patch({ weekdays, enabled: true })}
      />
      <AlarmSoundChoice
        chosen={alarm.sound}
        onChange={(sound) => editing.patch({ sound })}
        sound={control.sound}
      />
      <SmartWake
        windowMinutes={alarm.windowMinutes}
        onChange={(windowMinutes) => editing.patch({ windowMinutes })}
      />
      <Stack gap={space.sm}>
        <Txt variant="caption" tone="muted">
          {uxRefresh.alarmDraftNote}
        </Txt>
        <Button
          variant="ghost"
          label={uxRefresh.alarmCancel}
          disabled={editing.isSaving}
          onPress={editing.close}
        />
        {isNew ? null : (
          <ConfirmButton
            label={sleep.alarmDelete}
            question={uxRefresh.alarmDeleteConfirm}
            keepLabel={uxRefresh.alarmDeleteCancel}
            onConfirm={editing.remove}
          />
        )}
      </Stack>
      {/* In sight until an alarm rings: a time that is set but not saved would not ring. */}
      {tonight.ringing ? null : (
        <ScreenBar>
          {editing.hasFailed ? <Banner tone="danger" title={sleep.alarmSaveFailed} /> : null}
          <Button label={uxRefresh.alarmSave} loading={editing.isSaving} onPress={editing.save} />
        </ScreenBar>
      )}
    </Stack>
  );
}
