import { useAction } from '@/screen/use-action';
import { AdaptiveGrid } from '@/ui';
import { CreateGroupCard } from './create-group-card';
import type { WayIntoGroup } from './enter-card';
import { JoinGroupCard } from './join-group-card';

/** The two ways into a group for whoever has no link. */
export function NoGroupPaths({ onDone }: Pick<WayIntoGroup, 'onDone'>) {
  const { run: runAlone, running } = useAction((work: () => Promise<void>) => work());
  const card = { onDone, runAlone, isBusy: running !== null };
  return (
    <AdaptiveGrid minItemWidth={320}>
      <CreateGroupCard {...card} />
      <JoinGroupCard {...card} />
    </AdaptiveGrid>
  );
}
