import { useEffect, useState } from 'react';
import type { HostInstance } from 'react-native';
import { system } from '../system';
import type { ScreenFocusComponent } from './types';
import { HeadingContext } from './use-screen-heading';

const FIELDS = 'input, textarea, select, [contenteditable="true"]';

// A page that was just loaded is read from its beginning.
let isUsed = false;
for (const press of ['click', 'keydown']) {
  window.addEventListener(press, () => (isUsed = true), { capture: true, once: true });
}

/** A browser measures the page before it moves the focus: what was pressed is seen first. */
const SEEN_MS = 100;

let waiting: ReturnType<typeof setTimeout> | undefined;

function onceSeen(work: () => void) {
  clearTimeout(waiting);
  waiting = setTimeout(work, SEEN_MS);
}

function createFocus() {
  let isInFront = false;
  let heading: HTMLElement | null = null;
  /** What has the focus on this screen, or had it when another one covered it. */
  let inUse: HTMLElement | null = null;
  let opener: HTMLElement | null = null;
  /** What had the focus when this screen opened, such as a tab. */
  let before: Element | null = null;

  function take() {
    if (!isInFront || !heading) return;
    document.title = heading.textContent;
    const focused = document.activeElement;
    const isFree = !focused || focused === document.body || focused === before;
    // A field would open the keyboard of a phone.
    const isBack = opener?.checkVisibility() && !opener.matches(FIELDS);
    const next = isBack ? opener : heading;
    before = null;
    opener = null;
    if (!isUsed || !isFree || focused?.matches(FIELDS)) return;
    system.focusOn(next as unknown as HostInstance);
  }

  return {
    show(shown: HostInstance) {
      if (heading) return () => {};
      heading = shown as unknown as HTMLElement;
      if (isInFront) onceSeen(take);
      return () => {
        heading = null;
      };
    },
    open() {
      isInFront = true;
      before = document.activeElement;
      onceSeen(take);
      return () => {
        isInFront = false;
        opener = inUse;
      };
    },
    use(element: HTMLElement | null) {
      inUse = element;
    },
  };
}

export const ScreenFocus: ScreenFocusComponent = ({ isInFront, children }) => {
  const [focus] = useState(createFocus);
  useEffect(() => (isInFront ? focus.open() : undefined), [focus, isInFront]);
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only notices what is used in it
    <div
      style={{ display: 'contents' }}
      onFocus={({ target }) => focus.use(target)}
      // What only went out of sight has nobody after it.
      onBlur={({ relatedTarget }) => relatedTarget && focus.use(null)}
    >
      <HeadingContext value={focus.show}>{children}</HeadingContext>
    </div>
  );
};
