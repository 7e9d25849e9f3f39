import { type ReactNode, startTransition, useEffect, useState } from 'react';
import { Deferred, Stack, space } from '@/ui';

type DeferredCardsProps = { initialCount?: number; children: readonly ReactNode[] };

/** Renders the first cards at once, and those below the screen's edge afterwards. */
export function DeferredCards({ initialCount = 2, children }: DeferredCardsProps) {
  return (
    <Stack gap={space.lg}>
      {children.slice(0, initialCount)}
      <Deferred>{children.slice(initialCount)}</Deferred>
    </Stack>
  );
}

const STEP = 20;

type CardListProps<Row> = { rows: readonly Row[]; children: (row: Row) => ReactNode };

/** A list of any length. Its cards appear step by step, since hundreds at once would block the screen. */
export function CardList<Row>({ rows, children }: CardListProps<Row>) {
  const [count, setCount] = useState(STEP);
  useEffect(() => {
    if (count < rows.length) startTransition(() => setCount(count + STEP));
  }, [count, rows.length]);
  return <DeferredCards>{rows.slice(0, count).map(children)}</DeferredCards>;
}
