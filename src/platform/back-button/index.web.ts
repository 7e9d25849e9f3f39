import type { BackButton } from './types';

const handlers: (() => boolean)[] = [];

// The `navigate` event can cancel a press of the browser's back button. Not every browser has it, and
// none fires it inside an iframe: there the button always navigates.
globalThis.navigation?.addEventListener('navigate', (event) => {
  const { cancelable, userInitiated, navigationType, destination } = event;
  if (!cancelable || !userInitiated || navigationType !== 'traverse') return;
  const isBack = destination.index < (navigation.currentEntry?.index ?? 0);
  if (isBack && handlers.toReversed().some((onPress) => onPress())) event.preventDefault();
});

export const backButton: BackButton = {
  subscribe(onPress) {
    handlers.push(onPress);
    return () => {
      const index = handlers.indexOf(onPress);
      if (index >= 0) handlers.splice(index, 1);
    };
  },
};
