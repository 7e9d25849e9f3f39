/*
 * Reads the gallery's colour scheme and text scale from the query string and writes them back.
 */
import type { ThemePreference } from '../theme';

/** The gallery's settings, kept in its address: `/gallery?scheme=dark&scale=1.5`. */
export type View = { scheme: ThemePreference; scale: number };

export function readAddress(): View {
  const given = new URLSearchParams(window.location.search);
  const scheme = given.get('scheme');
  // A missing scale gives 0 and a malformed one NaN; both are falsy, so 1 is used.
  return {
    scheme: scheme === 'light' || scheme === 'dark' ? scheme : 'system',
    scale: Number(given.get('scale')) || 1,
  };
}

export function writeAddress({ scheme, scale }: View) {
  // Replacing the history entry avoids a reload and keeps Back from stepping through old settings.
  window.history.replaceState(null, '', `?scheme=${scheme}&scale=${scale}`);
}
