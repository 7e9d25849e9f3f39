import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import { RowWheel } from '@/platform/row-wheel';
import { acknowledgePress } from './press';
import { Pressable } from './pressable';
import { Txt } from './text';
import { useTextGrowth } from './text-growth';
import { useTheme } from './theme';

const ROW = 48;
const LARGEST_GROWTH = 1.5;

const twoDigits = (value: number) => String(value).padStart(2, '0');

type ColumnProps = { value: number; count: number; label: string; onChange(value: number): void };

function Column({ value, count, label, onChange }: ColumnProps) {
  const { colors, radius, reduceMotion, fontFamily } = useTheme();
  const growth = useTextGrowth(LARGEST_GROWTH);
  const [passing, setPassing] = useState<number | null>(null);
  const selected = passing ?? value;

  const choose = (next: number) => {
    if (next < 0 || next >= count) return;
    acknowledgePress();
    onChange(next);
  };
  const keys: Record<string, number> = {
    ArrowUp: value + 1,
    ArrowDown: value - 1,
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
        choose(value + (actionName === 'increment' ? 1 : -1))
      }
      tabIndex={0}
      onKeyDown={(event) => {
        const next = keys[event.nativeEvent.key];
        if (next === undefined) return;
        event.preventDefault();
        choose(next);
      }}
      style={styles.column}
    >
      <View aria-hidden>
        <RowWheel
          rowHeight={ROW}
          row={value}
          glides={!reduceMotion}
          onPass={setPassing}
          onSettle={(row) => {
            setPassing(null);
            if (row !== value) choose(row);
          }}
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
                tone={number === selected ? 'default' : 'muted'}
                style={[
                  styles.number,
                  {
                    fontSize: (number === selected ? 27 : 19) * growth,
                    fontFamily: fontFamily[number === selected ? 'bold' : 'regular'],
                  },
                ]}
              >
                {twoDigits(number)}
              </Txt>
            </Pressable>
          ))}
        </RowWheel>
        <Txt variant="tiny" tone="muted" align="center">
          {label}
        </Txt>
      </View>
    </View>
  );
}

type TimeWheelProps = {
  hour: number;
  minute: number;
  onChange(hour: number, minute: number): void;
  hourLabel: string;
  minuteLabel: string;
};

/** A time of day, turned with a finger, a mouse's wheel or the arrow keys. */
export function TimeWheel({ hour, minute, onChange, hourLabel, minuteLabel }: TimeWheelProps) {
  const { colors, radius, space, outline, fontFamily } = useTheme();
  const growth = useTextGrowth(LARGEST_GROWTH);
  return (
    <View
      style={[
        styles.wheel,
        { backgroundColor: colors.surfaceAlt, borderRadius: radius.lg, paddingVertical: space.sm },
      ]}
    >
      <View>
        <View style={styles.columns}>
          <Column
            value={hour}
            count={24}
            label={hourLabel}
            onChange={(next) => onChange(next, minute)}
          />
          <Txt
            aria-hidden
            allowFontScaling={false}
            style={[styles.colon, { fontSize: 25 * growth, fontFamily: fontFamily.bold }]}
          >
            :
          </Txt>
          <Column
            value={minute}
            count={60}
            label={minuteLabel}
            onChange={(next) => onChange(hour, next)}
          />
        </View>
        <View style={[styles.middle, { borderColor: outline }]} />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  wheel: { alignItems: 'center' },
  // A clock runs from the left, unlike everything else here.
  columns: { flexDirection: 'row-reverse', justifyContent: 'center' },
  column: { width: 104, minHeight: 166 },
  row: { height: ROW, alignItems: 'center', justifyContent: 'center' },
  number: { lineHeight: ROW, writingDirection: 'ltr', fontVariant: ['tabular-nums'] },
  colon: { height: 3 * ROW, lineHeight: 3 * ROW },
  middle: {
    position: 'absolute',
    top: ROW,
    alignSelf: 'center',
    width: 220,
    height: ROW,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    pointerEvents: 'none',
  },
});
