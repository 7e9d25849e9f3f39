import { useSession } from '@/auth/use-session';
import { ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { buildSettings } from '@/platform/build-settings';
import { system } from '@/platform/system';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { syncSleepAlarmNotifications } from '@/sleep/alarm/alarm-schedule';
import { Badge, Button, Card, LockIcon, Row, Stack, space, Txt } from '@/ui';
import { deletion } from '../deletion';
import { DeleteAccount, WipeLocalData } from './delete-buttons';
import { SettingsSection } from './settings-section';
import { SignOut } from './sign-out';
import { useConfirmedAction } from './use-confirmed-action';

/** Signing out, deleting the local data and deleting the account. */
export function AccountSection({ pending }: { pending: number }) {
  const app = useApp();
  const { uxRefresh } = he;
  const { signOut, status } = useSession();
  const isSignedIn = status === 'signedIn';
  const signingOut = useConfirmedAction(async (syncFirst: boolean) => {
    // Days that could not be sent are kept, and sent after the next sign-in.
    if (syncFirst) await app.syncProgress({ force: true });
    await app.endGroupSharing();
    // The record's background work would resume what the sign-out ends.
    app.beginDeletion();
    await syncSleepAlarmNotifications([]);
    await deletion.keepAccount(app.session.ownerId);
    await signOut();
    return null;
  });
  const wiping = useConfirmedAction(async () => {
    await deletion.deleteLocalOwnerData(app);
    return true;
  });
  const deleting = useConfirmedAction(() => deletion.deleteAccountFlow(app), {
    staysOpen: true,
  });
  const requesting = useAction(() => system.openAddress(buildSettings.DATA_DELETION_URL));
  return (
    <SettingsSection
      title={uxRefresh.settingsDataTitle}
      summary={uxRefresh.settingsDataBody}
      Icon={LockIcon}
      keepOpen={
        signingOut.isUnsettled ||
        wiping.isUnsettled ||
        deleting.isUnsettled ||
        requesting.failure !== null
      }
    >
      <Txt variant="bodySm" tone="muted">
        {uxRefresh.settingsAccountBody}
      </Txt>
      <ExportCard />
      {isSignedIn ? <SignOut signingOut={signingOut} pending={pending} /> : <NotSignedIn />}
      <WipeLocalData wiping={wiping} />
      {isSignedIn ? <DeleteAccount deleting={deleting} /> : null}
      <DeletionRequest hasFailed={requesting.failure !== null} onRequest={requesting.run} />
    </SettingsSection>
  );
}

/** States that the data cannot be exported yet. */
function ExportCard() {
  const { settings } = he;
  return (
    <Card>
      <Stack gap={space.sm}>
        <Row justify="space-between">
          <Txt weight="bold" style={{ flex: 1 }}>
            {settings.exportData}
          </Txt>
          <Badge label={settings.exportUnavailable} />
        </Row>
        <Txt variant="bodySm">{settings.exportUnavailableBody}</Txt>
        <Txt variant="caption" tone="faint">
          {settings.exportWhatWouldBeIncluded}
        </Txt>
      </Stack>
    </Card>
  );
}

function NotSignedIn() {
  const { settings } = he;
  return (
    <Card>
      <Stack gap={space.sm}>
        <Txt weight="bold">{settings.notSignedIn}</Txt>
        <Txt variant="caption" tone="muted">
          {settings.notSignedInBody}
        </Txt>
      </Stack>
    </Card>
  );
}

type DeletionRequestProps = { hasFailed: boolean; onRequest: () => void };

/** Link to the web page on which a deletion can be requested. */
function DeletionRequest({ hasFailed, onRequest }: DeletionRequestProps) {
  const { settings } = he;
  const address = buildSettings.DATA_DELETION_URL.replace(/^https?:\/\//, '');
  return (
    <Stack gap={space.sm}>
      <Button variant="ghost" label={settings.requestAccountDeletion} onPress={onRequest} />
      {hasFailed ? (
        <Txt variant="caption" tone="danger" aria-live="polite">
          {`${settings.requestAccountDeletionFailed} ${ltr(address)}`}
        </Txt>
      ) : null}
    </Stack>
  );
}
