import { useEffect, useState } from 'react';
import { system } from '../system';
import type { Heading, ScreenFocusComponent } from './types';
import { HeadingContext } from './use-screen-heading';

/** Android tells of a new screen by itself, but not of another view on the same one. */
function createFocus() {
  let isInFront = false;
  let shown: Heading | null = null;
  let lastTitle: string | null = null;
  return {
    show(heading: Heading) {
      if (shown) return () => {};
      shown = heading;
      if (isInFront && lastTitle !== null && heading.title !== lastTitle) {
        system.focusOn(heading.part);
      }
      lastTitle = heading.title;
      return () => {
        shown = null;
      };
    },
    open() {
      isInFront = true;
      return () => {
        isInFront = false;
      };
    },
  };
}

export const ScreenFocus: ScreenFocusComponent = ({ isInFront, children }) => {
  const [focus] = useState(createFocus);
  useEffect(() => (isInFront ? focus.open() : undefined), [focus, isInFront]);
  return <HeadingContext value={focus.show}>{children}</HeadingContext>;
};
