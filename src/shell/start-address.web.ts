import { codeFromInviteLink, groupInviteRoute } from '@/groups/invite-links';
import { buildSettings } from '@/platform/build-settings';

/** A different address to start at, or null. The router reads the address when it is imported. */
function startAddress({ pathname }: Location): string | null {
  // A reload starts on the first screen, as on a phone; it redirects to onboarding when needed.
  if (pathname.startsWith('/onboarding')) return '/';
  // On a phone, `redirectSystemPath` handles invite links.
  const code = codeFromInviteLink(buildSettings.GROUP_INVITE_ORIGIN + pathname);
  return code && groupInviteRoute(code);
}

const address = startAddress(window.location);
if (address) window.history.replaceState(null, '', address);
