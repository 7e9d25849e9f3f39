import { useEffect, useState } from 'react';
import type { HostInstance } from 'react-native';
import { system } from '../system';
import type { ScreenFocusComponent } from './types';
import { HeadingContext } from './use-screen-heading';

const TEXT_FIELDS = 'input, textarea, select, [contenteditable="true"]';

// After loading, screen readers start at the top of the page: the focus stays until the first input.
let hasInput = false;
for (const press of ['click', 'keydown']) {
  window.addEventListener(press, () => (hasInput = true), { capture: true, once: true });
}

/** Moving the focus forces a layout, which would delay the first frame after a press. */
const FOCUS_DELAY_MS = 100;

let pending: ReturnType<typeof setTimeout> | undefined;

function afterFirstFrame(work: () => void) {
  clearTimeout(pending);
  pending = setTimeout(work, FOCUS_DELAY_MS);
}

function createFocus() {
  let isInFront = false;
  let heading: HTMLElement | null = null;
  /** The element of this screen that has the focus, or had it last. */
  let lastFocused: HTMLElement | null = null;
  /** The element that has opened the screen in front, to be focused on return. */
  let opener: HTMLElement | null = null;
  /** The element that had the focus when this screen opened, such as a tab. */
  let focusedBefore: Element | null = null;

  function moveFocus() {
    if (!isInFront || !heading) return;
    document.title = heading.textContent;
    const focused = document.activeElement;
    const isFree = !focused || focused === document.body || focused === focusedBefore;
    // Focusing a text field would open the keyboard of a phone.
    const canReturn = opener?.checkVisibility() && !opener.matches(TEXT_FIELDS);
    const next = canReturn ? opener : heading;
    focusedBefore = null;
    opener = null;
    if (!hasInput || !isFree || focused?.matches(TEXT_FIELDS)) return;
    system.focusOn(next as unknown as HostInstance);
  }

  return {
    show(newHeading: HostInstance) {
      if (heading) return () => {};
      heading = newHeading as unknown as HTMLElement;
      if (isInFront) afterFirstFrame(moveFocus);
      return () => {
        heading = null;
      };
    },
    open() {
      isInFront = true;
      focusedBefore = document.activeElement;
      afterFirstFrame(moveFocus);
      return () => {
        isInFront = false;
        opener = lastFocused;
      };
    },
    setFocused(element: HTMLElement | null) {
      lastFocused = element;
    },
  };
}

export const ScreenFocus: ScreenFocusComponent = ({ isInFront, children }) => {
  const [focus] = useState(createFocus);
  useEffect(() => (isInFront ? focus.open() : undefined), [focus, isInFront]);
  return (
    // biome-ignore lint/a11y/noStaticElementInteractions: it only observes the focus inside
    <div
      style={{ display: 'contents' }}
      onFocus={({ target }) => focus.setFocused(target)}
      // Without a `relatedTarget` the element was only hidden, and keeps its place for the return.
      onBlur={({ relatedTarget }) => relatedTarget && focus.setFocused(null)}
    >
      <HeadingContext value={focus.show}>{children}</HeadingContext>
    </div>
  );
};
