import type { ComponentType } from 'react';
import { type IconProps, Row, space } from '@/ui';
import { SetupChoice } from './setup-choice';

type ChoiceGroupProps<Value extends string> = {
  label: string;
  options: readonly Value[];
  labels: Record<Value, string>;
  icons?: Record<Value, ComponentType<IconProps>>;
  value: Value | null;
  onChange: (value: Value) => void;
  disabled?: boolean;
};

/** A radio group: options with icons are stacked, others stand side by side. */
export function ChoiceGroup<Value extends string>({
  label,
  options,
  labels,
  icons,
  value,
  onChange,
  disabled,
}: ChoiceGroupProps<Value>) {
  return (
    <Row wrap align="stretch" gap={space.sm} role="radiogroup" aria-label={label}>
      {options.map((option) => (
        <SetupChoice
          key={option}
          role="radio"
          label={labels[option]}
          Icon={icons?.[option]}
          selected={option === value}
          onPress={() => onChange(option)}
          disabled={disabled}
          style={icons ? { width: '100%' } : { flexGrow: 1 }}
        />
      ))}
    </Row>
  );
}
