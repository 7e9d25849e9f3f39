import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { Button, Stack, StateView, space } from '@/ui';
import type { ConfirmedAction } from './use-confirmed-action';

type SignOutProps = {
  leaving: ConfirmedAction<[syncFirst: boolean], null>;
  /** How many days the league could not be told of. */
  pending: number;
};

export function SignOut({ leaving, pending }: SignOutProps) {
  const { common, settings } = he;
  const { isAsking, isRunning, ask, cancel, run } = leaving;
  if (!isAsking || isRunning) {
    return <Button variant="ghost" label={settings.signOut} loading={isRunning} onPress={ask} />;
  }
  if (pending === 0) {
    return (
      <StateView
        state="permission"
        title={settings.signOutConfirm}
        body={settings.signOutConfirmBody}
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
        state="syncPending"
        title={settings.signOutPending}
        body={`${settings.signOutPendingBody} (${formatNumber(pending)})`}
        actionLabel={settings.syncFirst}
        onAction={() => run(true)}
        secondaryLabel={settings.signOutNow}
        onSecondary={() => run(false)}
      />
      <Button variant="ghost" label={common.cancel} onPress={cancel} />
    </Stack>
  );
}
