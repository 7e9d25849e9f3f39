/*
 * Shows a column of two-digit numbers from 0 to `count` - 1, which can be turned, pressed, or
 * moved by keys and screen reader actions. To a screen reader it is a single slider: the rows
 * inside are hidden from it and left out of the tab order. Presses, keys and actions share one
 * range check and are acknowledged at once, while the picker reports passing rows directly and is
 * acknowledged when it settles. The parent holds the value.
 */
import { StyleSheet, View } from 'react-native';
import { twoDigits } from '@/i18n/format';
import { useInput } from '@/platform/inputs';
import { WheelPicker } from '@/platform/wheel-picker';
import { acknowledgePress } from './press';
import { Pressable } from './pressable';
import { Txt } from './text';
import { useTextGrowth } from './text-growth';
import { fontFamily, radius, useTheme } from './theme';

/**
 * The time picker uses it too, to line up its colon and frame with the rows.
 */
export const WHEEL_ROW = 48;

/** Limited, so that the selected number fits into its row. */
export const useWheelGrowth = () => useTextGrowth(1.5);

type WheelColumnProps = {
  value: number;
  count: number;
  label: string;
  onChange(value: number): void;
};

export function WheelColumn({ value, count, label, onChange }: WheelColumnProps) {
  const { colors, reduceMotion } = useTheme();
  const growth = useWheelGrowth();

  const choose = (next: number) => {
    // Numbers out of range are dropped, not clamped or wrapped: at 55 of 60, PageUp asks for 65
    // and nothing happens.
    if (next < 0 || next >= count) return;
    acknowledgePress();
    onChange(next);
  };
  const step = useInput((by: number) => choose(value + by));
  // Targets may lie out of range here, since `choose` checks them. Right raises the number
  // whatever the direction of the layout.
  const keys: Record<string, number> = {
    ArrowUp: value + 1,
    ArrowDown: value - 1,
    ArrowRight: value + 1,
    ArrowLeft: value - 1,
    PageUp: value + 10,
    PageDown: value - 10,
    Home: 0,
    End: count - 1,
  };
  return (
    <View
      accessible
      role="slider"
      aria-label={label}
      aria-valuemin={0}
      aria-valuemax={count - 1}
      aria-valuenow={value}
      aria-valuetext={twoDigits(value)}
      accessibilityActions={[{ name: 'increment' }, { name: 'decrement' }]}
      onAccessibilityAction={({ nativeEvent: { actionName } }) =>
        step(actionName === 'increment' ? 1 : -1)
      }
      tabIndex={0}
      onKeyDown={(event) => {
        const next = keys[event.nativeEvent.key];
        // Other keys, such as Tab, keep their usual effect. The comparison is with undefined
        // because 0 is a valid target, as for Home.
        if (next === undefined) return;
        // Keeps the page from scrolling, also when the value is already at its end and `choose`
        // drops the key.
        event.preventDefault();
        choose(next);
      }}
      style={styles.column}
    >
      <View aria-hidden>
        <WheelPicker
          rowHeight={WHEEL_ROW}
          row={value}
          animated={!reduceMotion}
          onPass={onChange}
          onSettle={acknowledgePress}
        >
          {Array.from({ length: count }, (_, number) => (
            <Pressable
              key={twoDigits(number)}
              repeats
              tabIndex={-1}
              onPress={() => choose(number)}
              style={({ pressed }) => [
                styles.row,
                { borderRadius: radius.md },
                pressed && { backgroundColor: colors.actionAlt },
              ]}
            >
              <Txt
                allowFontScaling={false}
                tone={number === value ? 'default' : 'muted'}
                style={[
                  styles.number,
                  {
                    fontSize: (number === value ? 27 : 19) * growth,
                    fontFamily: fontFamily[number === value ? 'bold' : 'regular'],
                  },
                ]}
              >
                {twoDigits(number)}
              </Txt>
            </Pressable>
          ))}
        </WheelPicker>
        <Txt variant="tiny" tone="muted" align="center">
          {label}
        </Txt>
      </View>
    </View>
  );
}

/**
 * A line height equal to the row height centres the number. At the growth limit the selected one
 * is 27 × 1.5 = 40.5, which still fits into 48. Tabular figures keep the digits equally wide.
 */
const styles = StyleSheet.create({
  column: { width: 104, minHeight: 166 },
  row: { height: WHEEL_ROW, alignItems: 'center', justifyContent: 'center' },
  number: { lineHeight: WHEEL_ROW, writingDirection: 'ltr', fontVariant: ['tabular-nums'] },
});
