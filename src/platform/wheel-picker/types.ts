import type { ReactNode } from 'react';

type WheelPickerProps = {
  /** The height of every row; three are visible. */
  rowHeight: number;
  children: readonly ReactNode[];
  /** The selected row, in the middle while the wheel is at rest. */
  row: number;
  /** False with reduced motion. */
  animated: boolean;
  /** Called for each row that passes the middle while the wheel is scrolled by hand. */
  onPass(row: number): void;
  /** Called once the wheel has come to rest after that. */
  onSettle(): void;
};

/** A short list that snaps to its rows, for choosing one of them. */
export type WheelPickerComponent = (props: WheelPickerProps) => ReactNode;

export function rowAt(offset: number, { rowHeight, children }: WheelPickerProps): number {
  return Math.min(children.length - 1, Math.max(0, Math.round(offset / rowHeight)));
}
