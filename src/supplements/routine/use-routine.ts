import { useIsFocused, useLocalSearchParams, useRouter } from 'expo-router';
import { useEffect, useEffectEvent, useState } from 'react';
import { he } from '@/i18n/he';
import { appState } from '@/platform/app-state';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useFocusCount } from '@/screen/use-focus-count';
import { type DateKey, dateKeyOf, isDateKey } from '@/store/days';
import { logSupplement } from '@/store/supplement-logs';
import { deactivateSupplement } from '@/store/supplements';
import type { SupplementRow } from '@/store/tables/supplements';
import { doseKey, type SupplementDose } from '../doses';
import type { ReminderSyncStatus } from '../reminder-schedule';
import { removeSupplementReminder } from '../supplement-reminders';
import { type Notice, noticeAfterSaving } from './notices';
import { type RoutineDay, readRoutine } from './read-routine';
import { type ItemDraft, saveItem, validateDraft } from './save-item';

/** The target of an action that saves the form. Others have a dose or an item's id. */
export const FORM = 'form';

export type Tab = 'today' | 'routine' | 'history';
export type DoseStatus = 'taken' | 'skipped' | 'postponed';

/** The message beside the pressed button. */
type Outcome = { failure?: string; success?: string };

type EarlierDay = { day: DateKey; today: DateKey; focusCount: number; isOfReminder: boolean };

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
  const [earlier, setEarlier] = useState<EarlierDay | null>(null);
  // On return after midnight the page opens with today, so that no dose is logged for an earlier day.
  const isOld = earlier?.today !== today && earlier?.focusCount !== focusCount;
  const date = earlier && !isOld ? earlier.day : today;

  const read = () => readRoutine(store, ownerId, date, timeZone);
  const { data, loading, error, reload } = useAsyncData(
    read,
    [],
    [date, timeZone, version, focusCount],
  );
  // Never shows the doses of another day than the chosen one: a press would be logged for that day.
  const day = !error && data?.date === date ? data : null;

  /** `work` returns the message to show. `failure` is the message if it throws. */
  const action = useAction(
    async (target: string, failure: string, work: () => Promise<Outcome>) => ({
      target,
      date,
      ...(await work().catch((): Outcome => ({ failure }))),
    }),
  );

  /** In the morning it may be ahead of `today`, which is updated a moment after the return. */
  const dayByTheClock = () => dateKeyOf(new Date(), timeZone);

  function browse(day: DateKey, isOfReminder = false) {
    const today = dayByTheClock();
    setEarlier(day < today ? { day, today, focusCount, isOfReminder } : null);
    action.forget();
  }

  // A tapped reminder opens the day of its dose, and scrolls to it.
  const router = useRouter();
  const { date: linkedDate, dose: linkedDose } = useLocalSearchParams<{
    date?: string;
    dose?: string;
  }>();
  const [reminded, setReminded] = useState<{
    date: DateKey;
    today: DateKey;
    dose?: string;
  } | null>(null);
  const openLinkedDay = useEffectEvent((day: DateKey) => {
    openTab('today');
    browse(day, true);
    setReminded({ date: day, today: dayByTheClock(), dose: linkedDose });
    // Cleared, so that another tap can open the same day again.
    router.setParams({ date: undefined, dose: undefined });
  });
  useEffect(() => {
    if (isDateKey(linkedDate)) openLinkedDay(linkedDate);
  }, [linkedDate]);

  // A day that a reminder opened is reset when the page is left, or a later dose would be logged for it
  // unnoticed. Not on return: the tap may arrive before the application reports that it is active.
  const isFocused = useIsFocused();
  useEffect(() => {
    if (!isFocused) return;
    const endDay = () => setEarlier((known) => (known?.isOfReminder ? null : known));
    const stopListening = appState.subscribe((state) => {
      if (state === 'background') endDay();
    });
    return () => {
      stopListening();
      endDay();
    };
  }, [isFocused]);

  const showNotice = (notice: Notice) => setShownNotice({ notice, focusCount });

  async function planReminders() {
    const status = await app.planSupplementReminders();
    setLastSync(status);
    return status;
  }

  return {
    date,
    day,
    delivery: data?.delivery ?? null,
    loading: loading || !error,
    reload,
    focusCount,
    browse,

    /**
     * The dose of a tapped reminder, until the page has scrolled to it. Null until `today` is updated,
     * which makes the page start at its top.
     */
    reminded: reminded?.today === today && reminded.date === day?.date ? reminded.dose : null,
    forgetReminded: () => setReminded(null),

    tab,
    openTab,
    // Disappears only when the page is left: on an open page, everything below would move.
    notice: shownNotice?.focusCount === focusCount ? shownNotice.notice : null,
    lastSync,
    busy: action.running?.[0] ?? null,
    outcome: action.result?.date === date ? action.result : null,

    record: (dose: SupplementDose, status: DoseStatus) =>
      action.run(doseKey(dose), texts.logFailed, async () => {
        const { item, slot, reminder } = dose;
        // After the return in the morning, the page may still show yesterday's doses for a moment.
        if (dayByTheClock() !== today) return { failure: texts.logFailed };
        await logSupplement(store, { ownerId, supplementId: item.id, date, slot, status });
        const rings = reminder?.enabled && app.settings.notifications.supplements;
        // A logged dose must not ring, and one whose log was corrected has to ring again.
        if (rings) void app.planSupplementReminders();
        return { success: texts.logged };
      }),

    remove: (item: SupplementRow) =>
      action.run(item.id, texts.removeFailed, async () => {
        await deactivateSupplement(store, ownerId, item.id, (store, id) =>
          removeSupplementReminder(store, ownerId, id),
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
