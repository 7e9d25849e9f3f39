import type { ReactNode } from 'react';

export type SwitchProps = {
  label: string;
  value: boolean;
  onValueChange: (value: boolean) => void;
  disabled: boolean;
  trackColor: { on: string; off: string };
  thumbColor: string;
  testID?: string;
};

/** The system's own way of turning one thing on and off. A double tap is one press. */
export type SwitchControl = (props: SwitchProps) => ReactNode;

/** As high as a finger needs, in a line that is no higher for it. */
export const TOUCHED = { height: 48, marginTop: -10, marginBottom: -10 } as const;
