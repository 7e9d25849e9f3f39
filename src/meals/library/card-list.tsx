import { type ReactNode, useState } from 'react';
import { he } from '@/i18n/he';
import { Button, Deferred, Stack, space } from '@/ui';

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

const PAGE_SIZE = 20;

type CardListProps<Row> = { rows: readonly Row[]; children: (row: Row) => ReactNode };

/** A list in pages, each of which is added with a button. */
export function CardList<Row>({ rows, children }: CardListProps<Row>) {
  const { common } = he;
  const [count, setCount] = useState(PAGE_SIZE);
  return (
    <Stack gap={space.lg}>
      <DeferredCards>{rows.slice(0, count).map(children)}</DeferredCards>
      {count < rows.length ? (
        <Button variant="ghost" label={common.more} onPress={() => setCount(count + PAGE_SIZE)} />
      ) : null}
    </Stack>
  );
}
