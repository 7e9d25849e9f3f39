import { StyleSheet, View, type ViewProps, type ViewStyle } from 'react-native';
import { space, useTheme } from './theme';

type RowProps = ViewProps & {
  gap?: number;
  align?: ViewStyle['alignItems'];
  justify?: ViewStyle['justifyContent'];
  wrap?: boolean;
};

/** Children side by side, from the right. */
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
        // Without a maximum width, browsers let a nested row overflow instead of wrapping it.
        wrap && styles.wrapping,
        style,
      ]}
    />
  );
}

export function Stack({ gap = space.md, style, ...rest }: ViewProps & { gap?: number }) {
  return <View {...rest} style={[{ gap }, style]} />;
}

/** Not used by a screen yet. */
export function Spacer({ size = space.lg }: { size?: number }) {
  return <View style={{ height: size }} />;
}

export function Divider() {
  const { colors } = useTheme();
  return <View style={{ height: StyleSheet.hairlineWidth, backgroundColor: colors.border }} />;
}

const styles = StyleSheet.create({ wrapping: { maxWidth: '100%' } });
