import type { ComponentProps } from 'react';
import {
  // biome-ignore lint/style/noRestrictedImports: the kit's own is made of it
  Pressable as PlainPressable,
} from 'react-native';
import { isDoubleTap } from './press';

export type PressableProps = ComponentProps<typeof PlainPressable> & {
  /** For what is pressed quickly on purpose, such as the plus of a number. */
  repeats?: boolean;
};

/** The keys that press these everywhere else, and that the library leaves to the browser. */
const KEYS: Record<string, string> = { checkbox: ' ', radio: ' ', tab: ' ', link: 'Enter' };

/** Every control that takes a press is made of this one: a double tap is one press. */
export function Pressable({ onPress, onKeyDown, repeats = false, ...rest }: PressableProps) {
  return (
    <PlainPressable
      {...rest}
      onKeyDown={(event) => {
        const { key } = event.nativeEvent;
        const isHeld = 'repeat' in event.nativeEvent && event.nativeEvent.repeat;
        // A browser presses again and again for as long as a key is held.
        if (!repeats && isHeld && (key === 'Enter' || key === ' ')) event.preventDefault();
        if (rest.role && KEYS[rest.role] === key) {
          event.preventDefault();
          // Only a browser's elements can be clicked; a phone presses by itself.
          const element = event.currentTarget as unknown as { click?(): void };
          if (!isHeld) element.click?.();
        }
        onKeyDown?.(event);
      }}
      onPress={(event) => {
        const again = isDoubleTap(event);
        if (repeats || !again) onPress?.(event);
      }}
    />
  );
}
