import { useState } from 'react';

/**
 * Rows whose order follows from what is pressed would move away under the finger, and the next press
 * would meet another one. They keep the order in which they were first shown; new ones come after.
 */
export function useStableOrder<Row extends { id: string }>(rows: readonly Row[]): readonly Row[] {
  const [places, setPlaces] = useState<ReadonlyMap<string, number>>(new Map());
  const news = rows.filter(({ id }) => !places.has(id));
  if (news.length > 0) {
    setPlaces(new Map([...places.keys(), ...news.map(({ id }) => id)].map((id, at) => [id, at])));
  }
  return [...rows].sort((a, b) => (places.get(a.id) ?? 0) - (places.get(b.id) ?? 0));
}
