/*
 * Draws the platform's switch in the theme's colours. The caller owns the value and changes it in
 * `onValueChange`; the colours follow the spread, so they win over anything in it.
 */
import { Switch } from '@/platform/switch';
import { useTheme } from '../theme';

export type ToggleProps = {
  /** For screen readers. A visible text stands beside the switch. */
  label: string;
  value: boolean;
  onValueChange: (value: boolean) => void;
  disabled?: boolean;
  testID?: string;
};

export function Toggle({ disabled = false, ...rest }: ToggleProps) {
  const { colors, scheme, outline } = useTheme();
  return (
    <Switch
      {...rest}
      disabled={disabled}
      trackColor={{ on: colors.action, off: outline }}
      thumbColor={scheme === 'dark' ? colors.surface : '#FFFFFF'}
    />
  );
}
