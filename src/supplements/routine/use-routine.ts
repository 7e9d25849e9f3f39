import { useState } from 'react';
import { he } from '@/i18n/he';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useFocusCount } from '@/screen/use-focus-count';
import { useVisitState } from '@/screen/use-visit-state';
import type { DateKey } from '@/store/days';
import { logSupplement } from '@/store/supplement-logs';
import { deactivateSupplement } from '@/store/supplements';
import type { SupplementRow } from '@/store/tables/supplements';
import { doseKey, type SupplementDose } from '../doses';
import type { ReminderSyncStatus } from '../reminder-schedule';
import { supplementReminderRemoval } from '../supplement-reminders';
import { type Notice, noticeAfterSaving } from './notices';
import { type RoutineDay, readRoutine } from './read-routine';
import { type ItemDraft, saveItem, validateDraft } from './save-item';

/** The target of an action that saves the form. Others have a dose or an item's id. */
export const FORM = 'form';

export type Tab = 'today' | 'routine' | 'history';
export type DoseStatus = 'taken' | 'skipped' | 'postponed';

/** The message beside the pressed button. */
type Outcome = { failure?: string; success?: string };

/** The state of the supplements screen and what its buttons do. One action runs at a time. */
export function useRoutine() {
  const app = useApp();
  const { store, session, today, timeZone, version } = app;
  const { ownerId } = session;
  const texts = he.supplements;
  const [tab, openTab] = useState<Tab>('today');
  const [editor, setEditor] = useState<{ item: SupplementRow | null } | null>(null);
  const [shownNotice, setShownNotice] = useState<{ notice: Notice; focusCount: number } | null>(
    null,
  );
  const [lastSync, setLastSync] = useState<ReminderSyncStatus | null>(null);
  const focusCount = useFocusCount();
  /** Null is today, also after midnight. */
  const [earlier, setEarlier] = useVisitState<DateKey | null>(null);
  const date = earlier ?? today;

  const read = () => readRoutine(store, ownerId, date, timeZone);
  const { data, loading, error, reload } = useAsyncData(read, [], {
    refreshOn: [date, timeZone, version, focusCount],
  });
  // Never shows the doses of another day than the chosen one: a press would be logged for that day.
  // With `date` in `deps`, the notice about blocked reminders would disappear while reading.
  const day = !error && data?.date === date ? data : null;

  /** `work` returns the message to show. `failure` is the message if it throws. */
  const action = useAction(
    async (target: string, failure: string, work: () => Promise<Outcome>) => ({
      target,
      date,
      ...(await work().catch((): Outcome => ({ failure }))),
    }),
  );

  function browse(day: DateKey) {
    setEarlier(day < today ? day : null);
    setShownNotice(null);
    action.forget();
  }

  const showNotice = (notice: Notice) => setShownNotice({ notice, focusCount });

  async function planReminders() {
    const status = await app.planSupplementReminders();
    setLastSync(status);
    return status;
  }

  return {
    date,
    day,
    isAllowed: data?.isAllowed ?? null,
    loading: loading || !error,
    reload,
    focusCount,
    browse,

    tab,
    openTab,
    notice: shownNotice?.focusCount === focusCount ? shownNotice.notice : null,
    lastSync,
    busy: action.running?.[0] ?? null,
    outcome: action.result?.date === date ? action.result : null,

    record: (dose: SupplementDose, status: DoseStatus) =>
      action.run(doseKey(dose), texts.logFailed, async () => {
        const { item, date, slot, reminder } = dose;
        await logSupplement(store, { ownerId, supplementId: item.id, date, slot, status });
        const rings = reminder?.enabled && app.settings.notifications.supplements;
        // A logged dose must not ring, and one whose log was corrected has to ring again.
        if (rings) void app.planSupplementReminders();
        return { success: texts.logged };
      }),

    remove: (item: SupplementRow) =>
      action.run(item.id, texts.removeFailed, async () => {
        await deactivateSupplement(store, ownerId, item.id, (store, id) =>
          supplementReminderRemoval(store, ownerId, id),
        );
        await planReminders();
        showNotice({ tone: 'success', title: texts.removed });
        return {};
      }),

    editor,
    openEditor(item: SupplementRow | null) {
      setEditor({ item });
      // After a cancelled edit, it would still say that the item was saved.
      setShownNotice(null);
      action.forget();
    },
    closeEditor: () => setEditor(null),
    save: (draft: ItemDraft) =>
      action.run(FORM, texts.addFailed, async () => {
        const error = validateDraft(draft, await read());
        if (error) return { failure: texts[error] };
        await saveItem(store, ownerId, draft);
        const status = await planReminders();
        const isSwitchedOn = app.settings.notifications.supplements;
        showNotice(noticeAfterSaving(status, draft.reminder.enabled && !isSwitchedOn));
        setEditor(null);
        return {};
      }),
  };
}

export type Routine = ReturnType<typeof useRoutine>;
export type TabProps = { routine: Routine; day: RoutineDay };
