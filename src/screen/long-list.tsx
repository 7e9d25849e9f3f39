import { Fragment, type ReactNode, useState } from 'react';
import { he } from '@/i18n/he';
import { Button, Card, Divider, Stack, space } from '@/ui';

/** Years of entries come in pieces: all at once would take long to draw. */
const PIECE = 100;

type LongListProps<Item> = {
  items: readonly Item[];
  /** How many are shown to begin with. */
  few: number;
  children: (item: Item) => ReactNode;
};

/** A card of rows that shows the first few, and the others when they are asked for. */
export function LongList<Item extends { id: string }>({
  items,
  few,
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
        <Button variant="ghost" label={common.more} onPress={() => setMost(most + PIECE)} />
      ) : null}
      {most > few ? (
        <Button variant="ghost" label={common.less} onPress={() => setMost(few)} />
      ) : null}
    </Stack>
  );
}
