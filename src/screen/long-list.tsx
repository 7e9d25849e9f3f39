import { Fragment, type ReactNode, useState } from 'react';
import { he } from '@/i18n/he';
import { Button, Card, Divider, Stack, space } from '@/ui';

/** Rows that "more" adds: years of entries are slow to render at once. */
const PAGE_SIZE = 100;

type LongListProps<Item> = {
  items: readonly Item[];
  /** Rows that are shown at first; all by default. */
  few?: number;
  children: (item: Item) => ReactNode;
};

/** A card of rows that shows the first few, with buttons for more and fewer. */
export function LongList<Item extends { id: string }>({
  items,
  few = Number.POSITIVE_INFINITY,
  children,
}: LongListProps<Item>) {
  const { common } = he;
  const [most, setMost] = useState(few);
  return (
    <Stack gap={space.sm}>
      <Card>
        {items.slice(0, most).map((item, index) => (
          <Fragment key={item.id}>
            {index > 0 ? <Divider /> : null}
            {children(item)}
          </Fragment>
        ))}
      </Card>
      {most < items.length ? (
        <Button variant="ghost" label={common.more} onPress={() => setMost(most + PAGE_SIZE)} />
      ) : null}
      {most > few ? (
        <Button variant="ghost" label={common.less} onPress={() => setMost(few)} />
      ) : null}
    </Stack>
  );
}
