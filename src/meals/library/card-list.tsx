import { type ReactNode, useState } from 'react';
import { he } from '@/i18n/he';
import { Button, Deferred, Stack, space } from '@/ui';

type TopFirstProps = { atOnce?: number; children: readonly ReactNode[] };

/** Nobody waits for the cards further down: the first ones are drawn before them. */
export function TopFirst({ atOnce = 2, children }: TopFirstProps) {
  return (
    <Stack gap={space.lg}>
      {children.slice(0, atOnce)}
      <Deferred>{children.slice(atOnce)}</Deferred>
    </Stack>
  );
}

const PAGE = 20;

type CardListProps<Row> = { rows: readonly Row[]; children: (row: Row) => ReactNode };

/** Years fill a list with more than anybody looks through: the rest comes when it is asked for. */
export function CardList<Row>({ rows, children }: CardListProps<Row>) {
  const { common } = he;
  const [count, setCount] = useState(PAGE);
  return (
    <Stack gap={space.lg}>
      <TopFirst>{rows.slice(0, count).map(children)}</TopFirst>
      {count < rows.length ? (
        <Button variant="ghost" label={common.more} onPress={() => setCount(count + PAGE)} />
      ) : null}
    </Stack>
  );
}
