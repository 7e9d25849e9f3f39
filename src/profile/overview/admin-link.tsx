import { useSession } from '@/auth/use-session';
import { he } from '@/i18n/he';
import { buildSettings } from '@/platform/build-settings';
import { system } from '@/platform/system';
import { useAction } from '@/screen/use-action';
import { Banner, Button, Stack } from '@/ui';

/** Whether this account is the administrator's. */
export function canShowAdminPanelLink(status: string, email: string | null | undefined): boolean {
  const admin = buildSettings.adminEmail();
  return status === 'signedIn' && admin !== null && email?.trim().toLowerCase() === admin;
}

/** Opens the administration pages of the server; hidden for all other accounts. */
export function AdminLink() {
  const { profile } = he;
  const { status, user } = useSession();
  const opening = useAction(() => system.openAddress(buildSettings.ADMIN_PANEL_URL));
  if (!canShowAdminPanelLink(status, user?.email)) return null;
  return (
    <Stack>
      <Button variant="secondary" label={profile.adminPanelAction} onPress={opening.run} />
      {opening.failure ? <Banner tone="warning" title={profile.adminPanelOpenFailed} /> : null}
    </Stack>
  );
}
