import { Switch, View } from 'react-native';
import { space, useTheme } from '../theme';
import { RowTexts, rowStyle } from './row-texts';

export type ToggleRowProps = {
  title: string;
  subtitle?: string;
  value: boolean;
  onValueChange: (value: boolean) => void;
  disabled?: boolean;
  testID?: string;
};

export function ToggleRow({
  title,
  subtitle,
  value,
  onValueChange,
  disabled = false,
  testID,
}: ToggleRowProps) {
  const { colors, scheme } = useTheme();
  const thumb = scheme === 'dark' ? colors.surface : '#FFFFFF';
  // A browser's switch has a second colour for its thumb when it is on.
  const browserThumb = { activeThumbColor: thumb };
  return (
    <View style={[rowStyle, { paddingVertical: space.sm }]}>
      <RowTexts title={title} subtitle={subtitle} />
      <Switch
        accessibilityLabel={title}
        value={value}
        onValueChange={onValueChange}
        disabled={disabled}
        trackColor={{ true: colors.action, false: colors.track }}
        thumbColor={thumb}
        testID={testID}
        style={{ opacity: disabled ? 0.5 : 1 }}
        {...browserThumb}
      />
    </View>
  );
}
