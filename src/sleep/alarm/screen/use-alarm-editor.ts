import { useState } from 'react';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import type { SoundPlayer } from '@/sleep/screen/use-sound-player';
import { type AlarmDraft, beginAlarmDraft, beginNewAlarm, commitAlarmDraft } from '../alarm-draft';
import { DEFAULT_SLEEP_ALARM, type SleepAlarm } from '../sleep-alarms';
import type { AlarmList } from './use-alarm-list';

/** Edits one alarm at a time, as a draft that takes effect when it is saved. */
export function useAlarmEditor(
  { alarms, save, remove, focusCount }: AlarmList,
  sound: SoundPlayer,
) {
  const { ownerId } = useApp().session;
  const [open, setOpen] = useState<AlarmDraft | null>(null);
  // The alarm may have been deleted on another screen.
  const isKnown = open?.isNew || alarms?.some(({ id }) => id === open?.alarm.id);
  const draft = isKnown ? open : null;

  const show = (next: AlarmDraft | null) => {
    void sound.stop();
    setOpen(next);
  };
  const saving = useAction(async () => {
    const list = draft && alarms && commitAlarmDraft(alarms, draft, ownerId);
    if (!list) throw new Error('This alarm cannot be saved');
    await save(list, draft.alarm.id);
    show(null);
    return focusCount;
  });
  const changeDraft = (next: AlarmDraft | null) => {
    saving.forget();
    show(next);
  };
  return {
    draft,
    add: () => changeDraft(beginNewAlarm(ownerId)),
    edit(alarm: SleepAlarm) {
      // Nothing is saved yet, and the time of the first alarm may already be the right one.
      const isFirst = alarm === DEFAULT_SLEEP_ALARM;
      changeDraft(beginAlarmDraft(ownerId, isFirst ? { ...alarm, enabled: true } : alarm));
    },
    patch(patch: Partial<SleepAlarm>) {
      setOpen((open) => open && { ...open, alarm: { ...open.alarm, ...patch } });
    },
    close: () => changeDraft(null),
    remove() {
      if (draft) void remove(draft.alarm.id);
      changeDraft(null);
    },
    save: () => saving.run(),
    isSaving: saving.running !== null,
    hasFailed: saving.failure !== null,
    /** Until the screen is left. */
    isSaved: saving.result === focusCount,
  };
}
