import { StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';
import { space, useTheme } from './theme';

type RowProps = ViewProps & {
  gap?: number;
  align?: ViewStyle['alignItems'];
  justify?: ViewStyle['justifyContent'];
  wrap?: boolean;
};

/** Children side by side, the first one at the right edge. */
export function Row({
  gap = space.sm,
  align = 'center',
  justify = 'flex-start',
  wrap = false,
  style,
  ...rest
}: RowProps) {
  return (
    <View
      {...rest}
      style={[
        {
          flexDirection: 'row',
          alignItems: align,
          justifyContent: justify,
          flexWrap: wrap ? 'wrap' : 'nowrap',
          gap,
        },
        // A browser would rather draw a row inside another one past its end than wrap it.
        wrap && styles.wrapping,
        style,
      ]}
    />
  );
}

export function Stack({ gap = space.md, style, ...rest }: ViewProps & { gap?: number }) {
  return <View {...rest} style={[{ gap }, style]} />;
}

export function Spacer({ size = space.lg }: { size?: number }) {
  return <View style={{ height: size }} />;
}

export function Divider() {
  const { colors } = useTheme();
  return <View style={{ height: StyleSheet.hairlineWidth, backgroundColor: colors.border }} />;
}

const styles = StyleSheet.create({ wrapping: { maxWidth: '100%' } });
