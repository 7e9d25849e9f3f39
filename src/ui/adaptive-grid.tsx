import { Children, isValidElement, type ReactNode, useState } from 'react';
import { type DimensionValue, type StyleProp, View, type ViewStyle } from 'react-native';
import { Row } from './layout';
import { space, useTheme } from './theme';

type Columns = { gap: number; minItemWidth: number; maxColumns: number; textScale: number };

/** The width of each item. `minItemWidth` grows with the text size, so that fewer columns fit. */
export function gridItemWidth(
  width: number,
  { gap, minItemWidth, maxColumns, textScale }: Columns,
): DimensionValue {
  const fitting = Math.floor((width + gap) / (minItemWidth * Math.max(1, textScale) + gap));
  const columns = Math.max(1, Math.min(maxColumns, fitting));
  return columns === 1 ? '100%' : Math.floor((width - gap * (columns - 1)) / columns);
}

type AdaptiveGridProps = {
  children: ReactNode;
  minItemWidth?: number;
  maxColumns?: number;
  gap?: number;
  style?: StyleProp<ViewStyle>;
};

/** Lays out items in as many equal columns as fit. */
export function AdaptiveGrid({
  children,
  minItemWidth = 280,
  maxColumns = 2,
  gap = space.lg,
  style,
}: AdaptiveGridProps) {
  const { textScale } = useTheme();
  const [width, setWidth] = useState(0);
  const itemWidth = gridItemWidth(width, { gap, minItemWidth, maxColumns, textScale });
  return (
    <Row
      wrap
      gap={gap}
      align="stretch"
      style={style}
      onLayout={(event) => setWidth(event.nativeEvent.layout.width)}
    >
      {Children.toArray(children).map((child, position) => (
        <View
          key={isValidElement(child) ? child.key : position}
          style={{ width: itemWidth, minWidth: 0 }}
        >
          {child}
        </View>
      ))}
    </Row>
  );
}
