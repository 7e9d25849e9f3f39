import { useState } from 'react';
import { he } from '@/i18n/he';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useVisit } from '@/screen/use-visit';
import type { DateKey } from '@/store/days';
import { logSupplement } from '@/store/supplement-logs';
import { deactivateSupplement } from '@/store/supplements';
import type { SupplementRow } from '@/store/tables/supplements';
import { isSettled, type SupplementDose } from '../doses';
import { clearSupplementReminderAfterManualTaken } from '../reminder-actions';
import type { ReminderSyncStatus } from '../reminder-schedule';
import { removingReminder } from '../supplement-reminders';
import { type Notice, noticeAfterSaving } from './notices';
import { type RoutineDay, readRoutine } from './read-routine';
import { type ItemDraft, refusalOf, saveItem } from './save-item';

/** What an action is about: a dose, an item by its id, or the form. */
export const doseKey = ({ item, slot }: SupplementDose) => `${item.id}:${slot}`;
export const FORM = 'form';

export type Tab = 'today' | 'routine' | 'history';
export type DoseStatus = 'taken' | 'skipped' | 'postponed';

/** The state of the supplements screen and what its buttons do. One action runs at a time. */
export function useRoutine() {
  const app = useApp();
  const { store, session, today, timeZone, version } = app;
  const { ownerId } = session;
  const texts = he.supplements;
  const [tab, openTab] = useState<Tab>('today');
  const [editor, setEditor] = useState<{ item: SupplementRow | null } | null>(null);
  const [shownNotice, setShownNotice] = useState<{ notice: Notice; visit: number } | null>(null);
  const [lastSync, setLastSync] = useState<ReminderSyncStatus | null>(null);
  const visit = useVisit();
  /** Null is today, also after midnight. */
  const [earlier, setEarlier] = useState<{ day: DateKey; today: DateKey; visit: number } | null>(
    null,
  );
  // Whoever comes back on another day begins with that one: a dose belongs to the day it is taken.
  const isOld = earlier?.today !== today && earlier?.visit !== visit;
  const date = earlier && !isOld ? earlier.day : today;

  // Until the doses of another day are read, those of the last one stay on the page.
  const { data, loading, error, reload } = useAsyncData(
    () => readRoutine(store, ownerId, date, timeZone),
    [],
    [date, timeZone, version, visit],
  );

  /** `work` may answer why it was not done. */
  const action = useAction(
    async (about: string, failure: string, work: () => Promise<string | null>) => ({
      about,
      failure: await work().catch(() => failure),
    }),
  );

  const showNotice = (notice: Notice) => setShownNotice({ notice, visit });

  async function planReminders() {
    const status = await app.planSupplementReminders();
    setLastSync(status);
    return status;
  }

  return {
    day: error ? null : data,
    loading,
    reload,
    visit,
    browse(day: DateKey) {
      setEarlier(day < today ? { day, today, visit } : null);
      action.forget();
    },

    tab,
    openTab,
    // It goes with the visit: on an open page it would move everything below.
    notice: shownNotice?.visit === visit ? shownNotice.notice : null,
    lastSync,
    busy: action.running?.[0] ?? null,
    outcome: action.result,

    record: (dose: SupplementDose, status: DoseStatus) =>
      action.run(doseKey(dose), texts.logFailed, async () => {
        const { item, slot, time } = dose;
        const supplementId = item.id;
        // As long as another day is read, this one is still shown.
        const date = data?.date ?? today;
        await logSupplement(store, { ownerId, supplementId, date, slot, status });
        if (time && isSettled({ status })) {
          clearSupplementReminderAfterManualTaken(
            ownerId,
            supplementId,
            time,
            date,
            timeZone,
          ).catch(() => undefined);
        }
        // One that was ticked by mistake rings after all.
        if (time) void app.planSupplementReminders();
        return null;
      }),

    remove: (item: SupplementRow) =>
      action.run(item.id, texts.removeFailed, async () => {
        await deactivateSupplement(store, ownerId, item.id, (store, id) =>
          removingReminder(store, ownerId, id),
        );
        await planReminders();
        showNotice({ tone: 'success', title: texts.removed });
        return null;
      }),

    editor,
    edit(item: SupplementRow | null) {
      setEditor({ item });
      action.forget();
    },
    closeEditor: () => setEditor(null),
    save: (draft: ItemDraft) =>
      action.run(FORM, texts.addFailed, async () => {
        const refusal = data && refusalOf(draft, data);
        if (refusal) return texts[refusal];
        await saveItem(store, ownerId, draft);
        const status = await planReminders();
        const isSwitchedOn = app.settings.notifications.supplements;
        showNotice(noticeAfterSaving(status, draft.reminder.enabled && !isSwitchedOn));
        setEditor(null);
        return null;
      }),
  };
}

export type Routine = ReturnType<typeof useRoutine>;
export type TabProps = { routine: Routine; day: RoutineDay };
