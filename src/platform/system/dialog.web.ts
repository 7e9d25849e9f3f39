/*
 * Builds a modal dialog from plain DOM elements and turns its closing into a promise. Each call
 * creates its own element, with the style sheet inside, and removes it on closing, so nothing
 * remains in the page between calls. The pressed button's id travels through the dialog's
 * `returnValue`.
 */
import type { Dialog } from './types';

const STYLE = `
  .system-dialog {
    color-scheme: light dark;
    box-sizing: border-box;
    width: min(340px, calc(100vw - 48px));
    padding: 24px 24px 12px;
    border: 0;
    border-radius: 24px;
    background: light-dark(#fff, #252f41);
    color: light-dark(#202838, #eff3fa);
    font: 16px/1.5 Heebo_400Regular, system-ui, sans-serif;
    text-align: start;
    box-shadow: 0 16px 48px #0004;
  }
  .system-dialog::backdrop { background: #0007; }
  .system-dialog h2 { margin: 0 0 8px; font-size: 19px; line-height: 1.3; }
  .system-dialog p {
    margin: 0;
    color: light-dark(#5a6677, #b1bed2);
    white-space: pre-line;
    overflow-wrap: anywhere;
  }
  .system-dialog form { display: flex; flex-wrap: wrap; justify-content: end; margin-top: 16px; }
  .system-dialog button {
    min-height: 48px;
    padding: 0 16px;
    border: 0;
    border-radius: 24px;
    background: none;
    color: light-dark(#315ec9, #a8c5ff);
    font: inherit;
    font-weight: 700;
    cursor: pointer;
  }
  .system-dialog button[data-kind="destructive"] { color: light-dark(#b24242, #ff9a91); }
  .system-dialog button:hover { background: light-dark(#eef1f6, #34435c); }
`;

function createElement<K extends keyof HTMLElementTagNameMap>(name: K, text = '') {
  const element = document.createElement(name);
  // Set as text, so markup in a title or message appears literally.
  element.textContent = text;
  return element;
}

/** Shows a modal `<dialog>`, in which the browser keeps the focus and which Escape closes. */
export function showDialog({ title, message, buttons }: Dialog): Promise<string | null> {
  const dialog = createElement('dialog');
  dialog.className = 'system-dialog';
  dialog.dir = 'rtl';
  const heading = createElement('h2', title);
  heading.id = 'system-dialog-title';
  dialog.setAttribute('aria-labelledby', heading.id);
  const form = createElement('form');
  // With this method, pressing a button closes the dialog instead of sending the form, and copies
  // the button's `value` to `returnValue`.
  form.method = 'dialog';
  for (const { id, label, kind = '' } of buttons) {
    const button = createElement('button', label);
    button.value = id;
    // Read by the style sheet's `data-kind` selector. Only "destructive" has a colour of its own.
    button.dataset.kind = kind;
    form.append(button);
  }
  dialog.append(
    createElement('style', STYLE),
    heading,
    ...(message ? [createElement('p', message)] : []),
    form,
  );
  // Has to come before `showModal`, which throws for an element outside the document.
  document.body.append(dialog);

  return new Promise((resolve) => {
    // Both ways out, a button and Escape, end in this one event.
    dialog.addEventListener('close', () => {
      dialog.remove();
      // Escape leaves `returnValue` empty, which becomes null. A button's id must therefore not be
      // empty, or pressing it would look like a dismissal.
      resolve(dialog.returnValue || null);
    });
    dialog.showModal();
  });
}
