import type { ReactNode } from 'react';

type SwitchProps = {
  label: string;
  value: boolean;
  onValueChange: (value: boolean) => void;
  disabled: boolean;
  trackColor: { on: string; off: string };
  thumbColor: string;
  testID?: string;
};

/** The platform's switch. A double tap counts as one press. */
export type SwitchControl = (props: SwitchProps) => ReactNode;

/** A touch target of 48, without making the row any higher. */
export const TOUCH_TARGET = { height: 48, marginTop: -10, marginBottom: -10 } as const;
