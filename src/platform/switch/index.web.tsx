import { type SwitchControl, TOUCH_TARGET } from './types';

// The thumb of react-native-web's Switch is wider than its track, and invisible on a white card.
export const Switch: SwitchControl = ({
  label,
  value,
  onValueChange,
  disabled,
  trackColor,
  thumbColor,
  testID,
}) => (
  <button
    type="button"
    role="switch"
    aria-checked={value}
    aria-label={label}
    data-testid={testID}
    // Not `disabled`, which would take the keyboard focus away while a change is saved.
    aria-disabled={disabled}
    onClick={({ detail: clicks }) => {
      if (!disabled && clicks < 2) onValueChange(!value);
    }}
    style={{
      ...TOUCH_TARGET,
      flexShrink: 0,
      padding: 0,
      border: 'none',
      background: 'none',
      cursor: disabled ? 'default' : 'pointer',
      opacity: disabled ? 0.5 : 1,
    }}
  >
    <span
      style={{
        display: 'flex',
        justifyContent: value ? 'flex-end' : 'flex-start',
        width: 48,
        padding: 3,
        boxSizing: 'border-box',
        borderRadius: 14,
        backgroundColor: value ? trackColor.on : trackColor.off,
      }}
    >
      <span
        style={{
          width: 22,
          height: 22,
          borderRadius: 11,
          backgroundColor: thumbColor,
          boxShadow: '0 1px 3px rgba(0, 0, 0, 0.3)',
        }}
      />
    </span>
  </button>
);
