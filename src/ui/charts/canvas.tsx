import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import Svg from 'react-native-svg';
import { CHART_WIDTH } from './layout';

type ChartCanvasProps = {
  height: number;
  /** SVG elements, in chart units. */
  children: ReactNode;
  /** Texts over the drawing. */
  labels: ReactNode;
};

/**
 * Scales a drawing to the available width. Hidden from screen readers: `ChartFrame` describes it.
 */
export function ChartCanvas({ height, children, labels }: ChartCanvasProps) {
  return (
    <View aria-hidden style={[styles.frame, { height }]}>
      <View style={{ aspectRatio: CHART_WIDTH / height }}>
        <Svg width="100%" height="100%" viewBox={`0 0 ${CHART_WIDTH} ${height}`}>
          {children}
        </Svg>
        {labels}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  // Not on the view with the `aspectRatio`, whose height Android reckons before it limits the width.
  frame: { width: '100%', maxWidth: CHART_WIDTH, alignSelf: 'center', justifyContent: 'center' },
});
