import { codeFromInviteLink, groupInviteRoute } from '@/groups/invite-links';
import { buildSettings } from '@/platform/build-settings';

/** Where the router begins, which reads the address as soon as it is imported. */
function startAddress({ pathname }: Location): string | null {
  // Like a phone, a page that is opened anew starts on the first screen, which leads to the set-up
  // whoever still needs it.
  if (pathname.startsWith('/onboarding')) return '/';
  // A phone opens such a link by itself.
  const code = codeFromInviteLink(buildSettings.GROUP_INVITE_ORIGIN + pathname);
  return code && groupInviteRoute(code);
}

const address = startAddress(window.location);
if (address) window.history.replaceState(null, '', address);
