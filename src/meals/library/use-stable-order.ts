import { useState } from 'react';

/**
 * Keeps rows in the order in which they were first shown, and appends new ones. Otherwise a press that
 * changes the order would move the rows, and the next press would hit another one.
 */
export function useStableOrder<Row extends { id: string }>(rows: readonly Row[]): readonly Row[] {
  const [positions, setPositions] = useState<ReadonlyMap<string, number>>(new Map());
  const newRows = rows.filter(({ id }) => !positions.has(id));
  if (newRows.length > 0) {
    setPositions(
      new Map([...positions.keys(), ...newRows.map(({ id }) => id)].map((id, at) => [id, at])),
    );
  }
  return [...rows].sort((a, b) => (positions.get(a.id) ?? 0) - (positions.get(b.id) ?? 0));
}
