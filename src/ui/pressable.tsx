import type { ComponentProps } from 'react';
import {
  // biome-ignore lint/style/noRestrictedImports: the kit's own is made of it
  Pressable as PlainPressable,
} from 'react-native';
import { isSecondTap } from './press';

export type PressableProps = ComponentProps<typeof PlainPressable> & {
  /** For what is pressed quickly on purpose, such as the plus of a number. */
  repeats?: boolean;
};

/** Every control that takes a press is made of this one: a double tap is one press. */
export function Pressable({ onPress, onKeyDown, repeats = false, ...rest }: PressableProps) {
  return (
    <PlainPressable
      {...rest}
      onKeyDown={(event) => {
        // A browser presses again and again for as long as a key is held.
        if (!repeats && 'repeat' in event.nativeEvent && event.nativeEvent.repeat)
          event.preventDefault();
        onKeyDown?.(event);
      }}
      onPress={(event) => {
        const again = isSecondTap(event);
        if (repeats || !again) onPress?.(event);
      }}
    />
  );
}
