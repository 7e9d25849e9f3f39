import { fill } from '@/i18n/fill';
import { formatDate } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { useAsyncData } from '@/screen/use-async-data';
import type { DateKey } from '@/store/days';
import { getEverySupplement, isSameName } from '@/store/supplements';
import type { SupplementRow } from '@/store/tables/supplements';
import type { Store } from '@/store/types';
import { Card, ListRow, SectionHeader, Stack } from '@/ui';

type Stopped = SupplementRow & { lastTaken: DateKey };

/**
 * The one that was stopped last comes first. What was never taken was not stopped, nor was what came
 * back into the routine as an item of its own.
 */
async function readStopped(store: Store, ownerId: string): Promise<Stopped[]> {
  const items = await getEverySupplement(store, ownerId);
  const routine = items.filter(({ active }) => active === 1);
  const removed = items.filter(({ name }) => !routine.some((item) => isSameName(item.name, name)));
  const found = await Promise.all(
    removed.map(async (item) => {
      const [last] = await store.all('supplement_log', {
        where: { ownerId, supplementId: item.id, status: 'taken' },
        orderBy: { column: 'date', direction: 'desc' },
        limit: 1,
      });
      return last ? [{ ...item, lastTaken: last.date }] : [];
    }),
  );
  const stopped = found.flat().sort((a, b) => b.lastTaken.localeCompare(a.lastTaken));
  return stopped.filter(
    (item, index) => stopped.findIndex(({ name }) => isSameName(name, item.name)) === index,
  );
}

/** What somebody no longer takes, and until when they did. */
export function StoppedItems() {
  const { session, store, version } = useApp();
  const { stoppedTitle, lastTaken } = he.supplements;
  const { data } = useAsyncData(() => readStopped(store, session.ownerId), [], [version]);
  if (!data?.length) return null;
  return (
    <Stack gap={0}>
      <SectionHeader title={stoppedTitle} />
      <Card>
        {data.map((item) => (
          <ListRow
            key={item.id}
            title={item.name}
            subtitle={fill(lastTaken, { date: formatDate(item.lastTaken) })}
          />
        ))}
      </Card>
    </Stack>
  );
}
