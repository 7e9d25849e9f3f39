/*
 * Moves the accessibility focus to a heading that appears on a screen open for over a second.
 * `ScreenFocus` notes when its screen comes to the front, and passes `show` down through the
 * context.
 */
import { useEffect, useState } from 'react';
import type { HostInstance } from 'react-native';
import { system } from '../system';
import type { ScreenFocusComponent } from './types';
import { HeadingContext } from './use-screen-heading';

/** TalkBack announces a new screen by itself, but not a heading that changes on an open screen. */
const OPENING_MS = 1000;

function createFocus() {
  let openedAt = Number.POSITIVE_INFINITY;
  let heading: HostInstance | null = null;
  return {
    show(newHeading: HostInstance) {
      // A later heading gets an empty cleanup, so its disappearance can't release the first one's
      // place.
      if (heading) return () => {};
      heading = newHeading;
      // While the screen isn't in front, `openedAt` is Infinity and the difference -Infinity, so
      // nothing is focused.
      if (performance.now() - openedAt > OPENING_MS) system.focusOn(newHeading);
      return () => {
        heading = null;
      };
    },
    open() {
      openedAt = performance.now();
      return () => {
        openedAt = Number.POSITIVE_INFINITY;
      };
    },
  };
}

export const ScreenFocus: ScreenFocusComponent = ({ isInFront, children }) => {
  const [focus] = useState(createFocus);
  useEffect(() => (isInFront ? focus.open() : undefined), [focus, isInFront]);
  return <HeadingContext value={focus.show}>{children}</HeadingContext>;
};
