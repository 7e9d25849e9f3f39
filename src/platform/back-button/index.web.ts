import type { BackButton } from './types';

const screens: (() => boolean)[] = [];

// Not every browser tells of its back button beforehand, and none inside a frame: there it leads
// back through the pages that were open, and asks nobody.
globalThis.navigation?.addEventListener('navigate', (event) => {
  const { cancelable, userInitiated, navigationType, destination } = event;
  if (!cancelable || !userInitiated || navigationType !== 'traverse') return;
  const isBack = destination.index < (navigation.currentEntry?.index ?? 0);
  if (isBack && screens.toReversed().some((onPress) => onPress())) event.preventDefault();
});

export const backButton: BackButton = {
  subscribe(onPress) {
    screens.push(onPress);
    return () => {
      const place = screens.indexOf(onPress);
      if (place >= 0) screens.splice(place, 1);
    };
  },
};
