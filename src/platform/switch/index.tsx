/*
 * Wraps the phone's switch so that presses in quick succession change the value once.
 */
import { useRef } from 'react';
import { Switch as PhoneSwitch } from 'react-native';
import { useInput } from '../inputs';
import { type SwitchControl, TOUCH_TARGET } from './types';

const DOUBLE_TAP_MS = 350;

export const Switch: SwitchControl = ({ label, disabled, onValueChange, trackColor, ...rest }) => {
  const change = useInput(onValueChange);
  const changedAt = useRef(Number.NEGATIVE_INFINITY);
  return (
    <PhoneSwitch
      accessibilityLabel={label}
      disabled={disabled}
      trackColor={{ true: trackColor.on, false: trackColor.off }}
      style={{ ...TOUCH_TARGET, opacity: disabled ? 0.5 : 1 }}
      onValueChange={(value) => {
        // Ignored presses restart the wait too: of presses at 1000, 1200 and 1500 ms only the
        // first counts, as the others follow after 200 and 300 ms. The initial minus infinity lets
        // the very first one through.
        const passed = performance.now() - changedAt.current;
        changedAt.current = performance.now();
        if (passed > DOUBLE_TAP_MS) change(value);
      }}
      {...rest}
    />
  );
};
