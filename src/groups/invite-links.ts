import { INVITE_CODE_ALPHABET } from '@/api/invite-alphabet';
import { buildSettings } from '@/platform/build-settings';

const LINK_CODE = new RegExp(`^[${INVITE_CODE_ALPHABET}]{8}$`);
const WEB_PATH = /^\/invite\/([^/]+)\/?$/;

/** The code if it is exactly as in a link, else null. For typed codes, see `checkInviteCode`. */
export function validInviteLinkCode(value: unknown): string | null {
  return typeof value === 'string' && LINK_CODE.test(value) ? value : null;
}

export function codeFromInviteLink(text: string): string | null {
  const address = URL.parse(text.trim());
  if (!address || address.username || address.password || address.hash) return null;

  if (address.protocol === 'https:') {
    if (address.origin !== buildSettings.GROUP_INVITE_ORIGIN || address.search) return null;
    return validInviteLinkCode(WEB_PATH.exec(address.pathname)?.[1]);
  }
  if (address.protocol === 'ovra:' && address.host === 'group' && address.pathname === '/join') {
    const parameters = [...address.searchParams.keys()];
    if (parameters.length !== 1) return null;
    return validInviteLinkCode(address.searchParams.get('code'));
  }
  return null;
}

function requireValidCode(value: string): string {
  const code = validInviteLinkCode(value);
  if (!code) throw new Error('Invalid invitation code');
  return code;
}

export function groupInviteLink(code: string): string {
  return `${buildSettings.GROUP_INVITE_ORIGIN}/invite/${requireValidCode(code)}`;
}

export function groupInviteRoute(code: string): string {
  return `/group/join?code=${requireValidCode(code)}`;
}
