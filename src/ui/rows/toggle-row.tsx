import { View } from 'react-native';
import { Switch } from '@/platform/switch';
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
  const { colors, scheme, outline } = useTheme();
  return (
    <View style={[rowStyle, { paddingVertical: space.sm }]}>
      <RowTexts title={title} subtitle={subtitle} />
      <Switch
        label={title}
        value={value}
        onValueChange={onValueChange}
        disabled={disabled}
        trackColor={{ on: colors.action, off: outline }}
        thumbColor={scheme === 'dark' ? colors.surface : '#FFFFFF'}
        testID={testID}
      />
    </View>
  );
}
