import { systemPages } from '../pretend-phone';
import { showDialog } from './dialog.web';
import type { System } from './types';

let liveRegion: HTMLElement | undefined;
let clearing: ReturnType<typeof setTimeout> | undefined;

const CLEAR_AFTER_MS = 2000;

/** An invisible ARIA live region: screen readers announce every change of its text. */
function getLiveRegion(): HTMLElement {
  if (liveRegion) return liveRegion;
  liveRegion = document.createElement('div');
  liveRegion.setAttribute('aria-live', 'polite');
  liveRegion.style.cssText =
    'position:absolute;width:1px;height:1px;overflow:hidden;clip-path:inset(50%)';
  document.body.append(liveRegion);
  return liveRegion;
}

async function copy(text: string) {
  try {
    await navigator.clipboard.writeText(text);
  } catch {
    // Without permission for the clipboard API, the selected text can still be copied.
    const field = document.createElement('textarea');
    field.value = text;
    document.body.append(field);
    field.select();
    const hasCopied = document.execCommand('copy');
    field.remove();
    if (!hasCopied) throw new Error('The browser did not copy the text');
  }
}

export const system: System = {
  async openAddress(address) {
    const page = window.open(address, '_blank');
    if (!page) throw new Error(`The browser did not open ${address}`);
    page.opener = null;
  },
  async share({ title, message }) {
    const isShared = await navigator.share?.({ title, text: message }).then(
      () => true,
      // An AbortError means that the share sheet was closed. Some browsers fail to open it.
      (error) => error.name === 'AbortError',
    );
    if (isShared) return;
    await copy(message);
    await showDialog({
      title: 'הטקסט הועתק',
      message: `בטלפון נפתח כאן חלון השיתוף. אפשר להדביק בכל מקום:\n\n${message}`,
      buttons: [{ id: 'done', label: 'סגירה' }],
    });
  },
  ask: showDialog,
  announce(text) {
    const region = getLiveRegion();
    region.textContent = '';
    // The same text is announced again only if the region was empty in between.
    setTimeout(() => {
      region.textContent = text;
    }, 50);
    // Otherwise a screen reader would find the text again at the end of every screen.
    clearTimeout(clearing);
    clearing = setTimeout(() => {
      region.textContent = '';
    }, CLEAR_AFTER_MS);
  },
  focusOn(part) {
    const element = part as unknown as HTMLElement;
    // Makes a heading focusable, without changing the tab order of controls.
    if (element.tabIndex < 0) element.tabIndex = -1;
    element.focus({ preventScroll: true });
  },
  async openApplicationSettings() {
    systemPages.open('application-settings');
  },
};
