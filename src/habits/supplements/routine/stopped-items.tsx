import { fill } from '@/i18n/fill';
import { formatDate } from '@/i18n/format';
import { useApp } from '@/shell/use-app';
import { useAsyncData } from '@/shell/use-async-data';
import type { DateKey } from '@/store/days';
import type { SupplementRow } from '@/store/rows';
import type { Store } from '@/store/types';
import { Card, ListRow, SectionHeader, Stack } from '@/ui';

type Stopped = SupplementRow & { lastTaken: DateKey };

/** The one that was stopped last comes first; what was never taken was not stopped. */
async function readStopped(store: Store, ownerId: string): Promise<Stopped[]> {
  const items = await store.all('supplement', { where: { ownerId, active: 0 } });
  const found = await Promise.all(
    items.map(async (item) => {
      const [last] = await store.all('supplement_log', {
        where: { ownerId, supplementId: item.id, status: 'taken' },
        orderBy: { column: 'date', direction: 'desc' },
        limit: 1,
      });
      return last ? [{ ...item, lastTaken: last.date }] : [];
    }),
  );
  return found.flat().sort((one, other) => other.lastTaken.localeCompare(one.lastTaken));
}

/** What somebody no longer takes, and until when they did. */
export function StoppedItems() {
  const { session, store, strings, version } = useApp();
  const { stoppedTitle, lastTaken } = strings.supplements;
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
