import { useId } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg, { Defs, RadialGradient, Rect, Stop } from 'react-native-svg';
import { radius, useTheme } from '@/ui';

/** Where the person is there is a lamp; around it the room is as dark as the screen. */
const LAMP = [
  { offset: 0, opacity: 0.22 },
  { offset: 0.5, opacity: 0.45 },
  { offset: 1, opacity: 0.72 },
];

/** So that no bright line is left along the picture's round corners. */
const BEYOND = 1;

/** Lies over a picture that was taken by day, which would dazzle in the dark palette. */
export function EveningLight({ size: picture }: { size: number }) {
  const { scheme, colors } = useTheme();
  const id = useId().replace(/\W/g, '');
  if (scheme === 'light') return null;
  const size = picture + 2 * BEYOND;
  return (
    <View aria-hidden style={styles.over}>
      <Svg width={size} height={size}>
        <Defs>
          <RadialGradient id={id} cx="47%" cy="50%" r="72%">
            {LAMP.map(({ offset, opacity }) => (
              <Stop key={offset} offset={offset} stopColor={colors.bg} stopOpacity={opacity} />
            ))}
          </RadialGradient>
        </Defs>
        <Rect width={size} height={size} rx={radius.lg + BEYOND} fill={`url(#${id})`} />
      </Svg>
    </View>
  );
}

const styles = StyleSheet.create({
  over: { position: 'absolute', top: -BEYOND, start: -BEYOND, pointerEvents: 'none' },
});
