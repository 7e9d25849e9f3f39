import { Switch as PhoneSwitch } from 'react-native';
import type { SwitchControl } from './types';

export const Switch: SwitchControl = ({ label, disabled, trackColor, ...rest }) => (
  <PhoneSwitch
    accessibilityLabel={label}
    disabled={disabled}
    trackColor={{ true: trackColor.on, false: trackColor.off }}
    style={{ opacity: disabled ? 0.5 : 1 }}
    {...rest}
  />
);
