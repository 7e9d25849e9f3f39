import type { ComponentProps } from 'react';
import {
  // biome-ignore lint/style/noRestrictedImports: wrapped by the kit's own
  Pressable as PlainPressable,
} from 'react-native';
import { useInput } from '@/platform/inputs';
import { isDoubleTap } from './press';

export type PressableProps = ComponentProps<typeof PlainPressable> & {
  /** Counts every press of a double tap, for controls such as the plus of a number. */
  repeats?: boolean;
};

/** Keys that activate these roles, which React Native for Web does not handle. */
const KEYS: Record<string, string> = { checkbox: ' ', radio: ' ', tab: ' ', link: 'Enter' };

/** The base of all pressable controls. A double tap counts as one press. */
export function Pressable({
  onPress,
  onKeyDown,
  repeats = false,
  android_ripple: ripple,
  style,
  ...rest
}: PressableProps) {
  const press = useInput(onPress);
  return (
    <PlainPressable
      {...rest}
      // Rounded corners clip a ripple only in the foreground, and with `overflow`.
      android_ripple={ripple && { ...ripple, foreground: true }}
      style={(state) => [
        typeof style === 'function' ? style(state) : style,
        ripple && { overflow: 'hidden' },
      ]}
      onKeyDown={(event) => {
        const { key } = event.nativeEvent;
        const isHeld = 'repeat' in event.nativeEvent && event.nativeEvent.repeat;
        // Browsers repeat the press while a key is held.
        if (isHeld && (key === 'Enter' || key === ' ')) event.preventDefault();
        if (rest.role && KEYS[rest.role] === key) {
          event.preventDefault();
          // Only exists in browsers.
          const element = event.currentTarget as unknown as { click?(): void };
          if (!isHeld) element.click?.();
        }
        onKeyDown?.(event);
      }}
      onPress={(event) => {
        // Asked for every press, since it keeps the last one.
        const isRepeated = isDoubleTap(event);
        if (repeats || !isRepeated) press(event);
      }}
    />
  );
}
