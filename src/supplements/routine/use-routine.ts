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
import type { SupplementDose } from '../doses';
import type { ReminderSyncStatus } from '../reminder-schedule';
import { removeSupplementReminder } from '../supplement-reminders';
import { type Notice, noticeAfterSaving } from './notices';
import { type RoutineDay, readRoutine } from './read-routine';
import { type ItemDraft, refusalOf, saveItem } from './save-item';

/** What an action is about: a dose, an item by its id, or the form. */
export const doseKey = ({ item, slot }: SupplementDose) => `${item.id}:${slot}`;
export const FORM = 'form';

export type Tab = 'today' | 'routine' | 'history';
export type DoseStatus = 'taken' | 'skipped' | 'postponed';

/** What somebody reads beside what they pressed. */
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
  // Whoever comes back on another day begins with that one: a dose belongs to the day it is taken.
  const isOld = earlier?.today !== today && earlier?.focusCount !== focusCount;
  const date = earlier && !isOld ? earlier.day : today;

  const read = () => readRoutine(store, ownerId, date, timeZone);
  const { data, loading, error, reload } = useAsyncData(
    read,
    [],
    [date, timeZone, version, focusCount],
  );
  // Doses of another day are never on the page: a press would count for that one.
  const day = !error && data?.date === date ? data : null;

  /** `work` may answer why it was not done, or what came of it. */
  const action = useAction(
    async (about: string, failure: string, work: () => Promise<Outcome>) => ({
      about,
      date,
      ...(await work().catch((): Outcome => ({ failure }))),
    }),
  );

  /** After a night it is ahead of `today`, until the page has turned to the new day. */
  const dayByTheClock = () => dateKeyOf(new Date(), timeZone);

  function browse(day: DateKey, isOfReminder = false) {
    const today = dayByTheClock();
    setEarlier(day < today ? { day, today, focusCount, isOfReminder } : null);
    action.forget();
  }

  // A reminder that was tapped leads to the day of its dose.
  const router = useRouter();
  const { date: asked } = useLocalSearchParams<{ date?: string }>();
  const openAsked = useEffectEvent((day: DateKey) => {
    openTab('today');
    browse(day, true);
    // The same one may be asked for again.
    router.setParams({ date: undefined });
  });
  useEffect(() => {
    if (isDateKey(asked)) openAsked(asked);
  }, [asked]);

  // Nobody chose that day: on the next visit a dose would be written to it unnoticed. It ends as the
  // page is left, since the tap may arrive before the news that the application is back in front.
  const isSeen = useIsFocused();
  useEffect(() => {
    if (!isSeen) return;
    const endDay = () => setEarlier((known) => (known?.isOfReminder ? null : known));
    const stopListening = appState.subscribe((state) => {
      if (state === 'background') endDay();
    });
    return () => {
      stopListening();
      endDay();
    };
  }, [isSeen]);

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

    tab,
    openTab,
    // It goes with the visit: on an open page it would move everything below.
    notice: shownNotice?.focusCount === focusCount ? shownNotice.notice : null,
    lastSync,
    busy: action.running?.[0] ?? null,
    outcome: action.result?.date === date ? action.result : null,

    record: (dose: SupplementDose, status: DoseStatus) =>
      action.run(doseKey(dose), texts.logFailed, async () => {
        const { item, slot, reminder } = dose;
        // Whoever comes back in the morning may press a dose that the page still shows of yesterday.
        if (dayByTheClock() !== today) return { failure: texts.logFailed };
        await logSupplement(store, { ownerId, supplementId: item.id, date, slot, status });
        const rings = reminder?.enabled && app.settings.notifications.supplements;
        // What was taken does not ring, and one that was ticked by mistake does after all.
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
    edit(item: SupplementRow | null) {
      setEditor({ item });
      action.forget();
    },
    closeEditor: () => setEditor(null),
    save: (draft: ItemDraft) =>
      action.run(FORM, texts.addFailed, async () => {
        const refusal = refusalOf(draft, await read());
        if (refusal) return { failure: texts[refusal] };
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
