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

/** Leaving, for a while or for good. */
export function AccountSection({ pending }: { pending: number }) {
  const app = useApp();
  const { uxRefresh } = he;
  const { signOut, status } = useSession();
  const isSignedIn = status === 'signedIn';
  const leaving = useConfirmedAction(async (syncFirst: boolean) => {
    // What could not be sent stays here, for the next time.
    if (syncFirst) await app.syncProgress({ force: true }).catch(() => undefined);
    await syncSleepAlarmNotifications([]);
    await signOut();
    return null;
  });
  const wiping = useConfirmedAction(async () => {
    await deletion.deleteLocalOwnerData(app);
    return true;
  });
  const deleting = useConfirmedAction(() => deletion.deleteAccountFlow(app));
  const requesting = useAction(() => system.openAddress(buildSettings.DATA_DELETION_URL));
  return (
    <SettingsSection
      title={uxRefresh.settingsDataTitle}
      summary={uxRefresh.settingsDataBody}
      Icon={LockIcon}
      keepOpen={
        leaving.isUnsettled ||
        wiping.isUnsettled ||
        deleting.isUnsettled ||
        requesting.failure !== null
      }
    >
      <Txt variant="bodySm" tone="muted">
        {uxRefresh.settingsAccountBody}
      </Txt>
      <ExportCard />
      {isSignedIn ? <SignOut leaving={leaving} pending={pending} /> : <NotSignedIn />}
      <WipeLocalData wiping={wiping} />
      {isSignedIn ? <DeleteAccount deleting={deleting} /> : null}
      <DeletionRequest hasFailed={requesting.failure !== null} onRequest={requesting.run} />
    </SettingsSection>
  );
}

/** Says plainly that there is no way yet to take the record elsewhere. */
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

/** The maker's own page, for whoever would rather ask somebody. */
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
