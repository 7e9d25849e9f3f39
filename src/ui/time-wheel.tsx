/*
 * Shows an hour wheel and a minute wheel with a colon between them and a frame over the middle
 * row. The parent holds the time: a change of one wheel is merged with the latest value of the
 * other, and both go to `onChange`. A ref carries that latest time from one change to the next
 * until the props catch up.
 */
import { useLayoutEffect, useRef } from 'react';
import { StyleSheet, View } from 'react-native';
import { Txt } from './text';
import { fontFamily, radius, space, useTheme } from './theme';
import { useWheelGrowth, WHEEL_ROW, WheelColumn } from './wheel-column';

/**
 * `hour` runs from 0 to 23 and `minute` from 0 to 59, as the row counts below set it. `onChange`
 * gets both, even if only one wheel has moved.
 */
type TimeWheelProps = {
  hour: number;
  minute: number;
  onChange(hour: number, minute: number): void;
  hourLabel: string;
  minuteLabel: string;
};

/** A time picker for touch, mouse wheel and arrow keys. */
export function TimeWheel({ hour, minute, onChange, hourLabel, minuteLabel }: TimeWheelProps) {
  const { colors, outline } = useTheme();
  const growth = useWheelGrowth();
  // Both wheels can turn at once, and report more often than they are rendered.
  const time = useRef({ hour, minute });
  // New props replace what the ref holds. A layout effect does this during the commit, so later
  // wheel events already find the new time.
  useLayoutEffect(() => {
    time.current = { hour, minute };
  }, [hour, minute]);
  const change = (part: Partial<typeof time.current>) => {
    // The ref is written before the report, so that a second change before the next render builds
    // on the first: from 8:30, hour 9 and then minute 31 report 9:30 and 9:31, not 8:31.
    time.current = { ...time.current, ...part };
    onChange(time.current.hour, time.current.minute);
  };
  return (
    <View
      style={[
        styles.wheel,
        { backgroundColor: colors.surfaceAlt, borderRadius: radius.lg, paddingVertical: space.sm },
      ]}
    >
      <View>
        <View style={styles.columns}>
          <WheelColumn
            value={hour}
            count={24}
            label={hourLabel}
            onChange={(hour) => change({ hour })}
          />
          <Txt
            aria-hidden
            allowFontScaling={false}
            style={[styles.colon, { fontSize: 25 * growth, fontFamily: fontFamily.bold }]}
          >
            :
          </Txt>
          <WheelColumn
            value={minute}
            count={60}
            label={minuteLabel}
            onChange={(minute) => change({ minute })}
          />
        </View>
        <View style={[styles.middle, { borderColor: outline }]} />
      </View>
    </View>
  );
}

/**
 * The colon is three rows tall, 144, which centres it on the middle row. The frame covers that
 * row, from 48 to 96, and lets touches through to the wheels.
 */
const styles = StyleSheet.create({
  wheel: { alignItems: 'center' },
  // Times are written from left to right, also in Hebrew.
  columns: { flexDirection: 'row-reverse', justifyContent: 'center' },
  colon: { height: 3 * WHEEL_ROW, lineHeight: 3 * WHEEL_ROW },
  middle: {
    position: 'absolute',
    top: WHEEL_ROW,
    alignSelf: 'center',
    width: 220,
    height: WHEEL_ROW,
    borderTopWidth: 1,
    borderBottomWidth: 1,
    pointerEvents: 'none',
  },
});
