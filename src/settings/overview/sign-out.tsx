import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { Button, ScrollIntoView, Stack, StateView, space } from '@/ui';
import type { ConfirmedAction } from './use-confirmed-action';

type SignOutProps = {
  signingOut: ConfirmedAction<[syncFirst: boolean], null>;
  /** Number of days that could not be sent to the league. */
  pending: number;
};

/** The sign-out button, and the question that it opens. */
export function SignOut({ signingOut, pending }: SignOutProps) {
  const { common, settings } = he;
  const { isAsking, isRunning, ask, cancel, run } = signingOut;
  if (isRunning) return <StateView state="loading" title={settings.signOut} />;
  if (!isAsking) return <Button variant="ghost" label={settings.signOut} onPress={ask} />;
  if (pending === 0) {
    return (
      <ScrollIntoView>
        <StateView
          state="permission"
          title={settings.signOutConfirm}
          body={`${settings.signOutConfirmBody}\n${settings.signOutEndsReminders}`}
          actionLabel={settings.signOutNow}
          onAction={() => run(false)}
          secondaryLabel={common.cancel}
          onSecondary={cancel}
        />
      </ScrollIntoView>
    );
  }
  return (
    <ScrollIntoView>
      <Stack gap={space.sm}>
        <StateView
          state="syncPending"
          title={settings.signOutPending}
          body={`${settings.signOutPendingBody} (${formatNumber(pending)})\n${settings.signOutEndsReminders}`}
          actionLabel={settings.syncFirst}
          onAction={() => run(true)}
          secondaryLabel={settings.signOutNow}
          onSecondary={() => run(false)}
        />
        <Button variant="ghost" label={common.cancel} onPress={cancel} />
      </Stack>
    </ScrollIntoView>
  );
}
