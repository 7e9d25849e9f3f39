import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import { useFocusCount } from '@/screen/use-focus-count';
import { getSleepAlarms } from '@/sleep/alarm/sleep-alarms';
import { getSupplementReminders } from '@/supplements/supplement-reminders';
import { Button, Stack, StateView, space } from '@/ui';
import type { ConfirmedAction } from './use-confirmed-action';

type SignOutProps = {
  signingOut: ConfirmedAction<[syncFirst: boolean], null>;
  /** Number of days that could not be sent to the league. */
  pending: number;
};

/** Whether the owner has alarms or reminders, which end when they sign out. */
function useHasReminders(): boolean {
  const { store, session } = useApp();
  const { ownerId } = session;
  const { data } = useAsyncData(
    async () => {
      const alarms = await getSleepAlarms(store, ownerId);
      const reminders = await getSupplementReminders(store, ownerId);
      return [...alarms, ...reminders].some(({ enabled }) => enabled);
    },
    [],
    [useFocusCount()],
  );
  return data ?? false;
}

/** The sign-out button, and the question that it opens. */
export function SignOut({ signingOut, pending }: SignOutProps) {
  const { common, settings } = he;
  const ends = useHasReminders() ? `\n${settings.signOutEndsReminders}` : '';
  const { isAsking, isRunning, ask, cancel, run } = signingOut;
  if (isRunning || !isAsking) {
    return <Button variant="ghost" label={settings.signOut} loading={isRunning} onPress={ask} />;
  }
  if (pending === 0) {
    return (
      <StateView
        isQuestion
        state="permission"
        title={settings.signOutConfirm}
        body={settings.signOutConfirmBody + ends}
        actionLabel={settings.signOutNow}
        onAction={() => run(false)}
        secondaryLabel={common.cancel}
        onSecondary={cancel}
      />
    );
  }
  return (
    <Stack gap={space.sm}>
      <StateView
        isQuestion
        state="syncPending"
        title={settings.signOutPending}
        body={`${settings.signOutPendingBody} (${formatNumber(pending)})${ends}`}
        actionLabel={settings.syncFirst}
        onAction={() => run(true)}
        secondaryLabel={settings.signOutNow}
        onSecondary={() => run(false)}
      />
      <Button variant="ghost" label={common.cancel} onPress={cancel} />
    </Stack>
  );
}
