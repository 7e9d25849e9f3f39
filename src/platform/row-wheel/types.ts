import type { ReactNode } from 'react';

export type RowWheelProps = {
  /** All rows are this high; three of them are seen. */
  rowHeight: number;
  children: readonly ReactNode[];
  /** The row in the middle while nobody turns the wheel. */
  row: number;
  /** False where the person wants nothing to move by itself. */
  glides: boolean;
  /** Another row passes the middle while the wheel is turned. */
  onPass(row: number): void;
  /** The wheel was turned, and has come to rest there. */
  onSettle(row: number): void;
};

/** A short list that always stops with a whole row in its middle. */
export type RowWheelControl = (props: RowWheelProps) => ReactNode;

export function rowAt(offset: number, { rowHeight, children }: RowWheelProps): number {
  return Math.min(children.length - 1, Math.max(0, Math.round(offset / rowHeight)));
}
