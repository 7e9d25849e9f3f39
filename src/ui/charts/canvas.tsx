import type { ReactNode } from 'react';
import { type StyleProp, StyleSheet, Text, type TextStyle, View } from 'react-native';
import Svg from 'react-native-svg';
import { fontFamily } from '../theme';
import { CHART_WIDTH } from './layout';

const LINE_HEIGHT = 14;
/** From the top of a label's line to the feet of its letters. */
const BASELINE = 10;
const LABEL_WIDTH = 96;

const percent = (part: number, whole: number) => `${(part / whole) * 100}%` as const;

type ChartCanvasProps = {
  height: number;
  /** What is drawn, in chart units. */
  children: ReactNode;
  /** The `ChartLabel`s that stand over the drawing. */
  labels: ReactNode;
};

/**
 * A drawing fitted into the width there is. Whoever frames it says aloud what it shows, so its own
 * parts stay silent.
 */
export function ChartCanvas({ height, children, labels }: ChartCanvasProps) {
  return (
    <View aria-hidden style={[styles.frame, { height }]}>
      <View style={[styles.canvas, { aspectRatio: CHART_WIDTH / height }]}>
        <Svg width="100%" height="100%" viewBox={`0 0 ${CHART_WIDTH} ${height}`}>
          {children}
        </Svg>
        {labels}
      </View>
    </View>
  );
}

type ChartLabelProps = {
  text: string;
  /** The middle of the text; without it the text begins at the right edge. */
  x?: number;
  /** The base line. */
  y: number;
  height: number;
  size: number;
  color: string;
  bold?: boolean;
  style?: StyleProp<TextStyle>;
};

/** Text over a drawing: Android puts Hebrew inside one in the wrong order. */
export function ChartLabel({ text, x, y, height, size, color, bold, style }: ChartLabelProps) {
  // The drawing counts from the left, which is where a line of this layout ends.
  const place =
    x === undefined
      ? { start: 0 }
      : { end: percent(x, CHART_WIDTH), marginEnd: -LABEL_WIDTH / 2, width: LABEL_WIDTH };
  return (
    <Text
      numberOfLines={1}
      allowFontScaling={false}
      style={[
        styles.label,
        {
          top: percent(y, height),
          fontSize: size,
          color,
          fontFamily: bold ? fontFamily.bold : fontFamily.regular,
          textAlign: x === undefined ? 'start' : 'center',
        },
        place,
        style,
      ]}
    >
      {text}
    </Text>
  );
}

const styles = StyleSheet.create({
  frame: { alignItems: 'center', justifyContent: 'center' },
  canvas: { width: '100%', maxWidth: CHART_WIDTH },
  label: {
    position: 'absolute',
    marginTop: -BASELINE,
    lineHeight: LINE_HEIGHT,
    writingDirection: 'rtl',
    includeFontPadding: false,
  },
});
