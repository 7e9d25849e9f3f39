import { expect, test, vi } from 'vitest';
import { buildSettings } from '@/platform/build-settings';
import { canShowAdminPanelLink } from './admin-link';

test.each([
  { status: 'signedIn', email: ' Boss@ovra.example ', shown: true },
  { status: 'signedIn', email: 'dana@ovra.example', shown: false },
  { status: 'signedIn', email: null, shown: false },
  { status: 'signedOut', email: 'boss@ovra.example', shown: false },
  { admin: null, status: 'signedIn', email: 'boss@ovra.example', shown: false },
])(
  'shows the link for $email, $status: $shown',
  ({ admin = 'boss@ovra.example', status, email, shown }) => {
    vi.spyOn(buildSettings, 'adminEmail').mockReturnValue(admin);
    expect(canShowAdminPanelLink(status, email)).toBe(shown);
  },
);
