import { systemPages } from '../pretend-phone';
import { showDialog } from './dialog.web';
import type { System } from './types';

let spoken: HTMLElement | undefined;
let emptying: ReturnType<typeof setTimeout> | undefined;

const READ_MS = 2000;

/** Screen readers read this place aloud whenever its text changes. */
function spokenPlace(): HTMLElement {
  if (spoken) return spoken;
  spoken = document.createElement('div');
  spoken.setAttribute('aria-live', 'polite');
  spoken.style.cssText =
    'position:absolute;width:1px;height:1px;overflow:hidden;clip-path:inset(50%)';
  document.body.append(spoken);
  return spoken;
}

async function copy(text: string) {
  try {
    await navigator.clipboard.writeText(text);
  } catch {
    // Where a page may not write by itself, it may still copy what is selected in it.
    const field = document.createElement('textarea');
    field.value = text;
    document.body.append(field);
    field.select();
    const hasCopied = document.execCommand('copy');
    field.remove();
    if (!hasCopied) throw new Error('The browser copies nothing');
  }
}

export const system: System = {
  async openAddress(address) {
    const page = window.open(address, '_blank');
    if (!page) throw new Error(`The browser did not open ${address}`);
    page.opener = null;
  },
  async share({ title, message }) {
    const hasOpened = await navigator.share?.({ title, text: message }).then(
      () => true,
      // Some browsers have a window that they do not open.
      (error) => error.name === 'AbortError',
    );
    if (hasOpened) return;
    await copy(message);
    await showDialog({
      title: 'הטקסט הועתק',
      message: `בטלפון נפתח כאן חלון השיתוף. אפשר להדביק בכל מקום:\n\n${message}`,
      buttons: [{ id: 'done', label: 'סגירה' }],
    });
  },
  ask: showDialog,
  announce(text) {
    const place = spokenPlace();
    place.textContent = '';
    // The same text twice in a row is read again only when it has been away for a moment.
    setTimeout(() => {
      place.textContent = text;
    }, 50);
    // Whoever goes through the page later would find it at the end of every screen.
    clearTimeout(emptying);
    emptying = setTimeout(() => {
      place.textContent = '';
    }, READ_MS);
  },
  focusOn(part) {
    const element = part as unknown as HTMLElement;
    // What has a place of its own among the controls keeps it.
    if (element.tabIndex < 0) element.tabIndex = -1;
    element.focus({ preventScroll: true });
  },
  async openApplicationSettings() {
    systemPages.open('application-settings');
  },
};
