import type { GroupRecord } from '@/api/group-schemas';
import { useAction } from '@/shell/use-action';
import { AdaptiveGrid } from '@/ui';
import { CreateGroupCard } from './create-group-card';
import { JoinGroupCard } from './join-group-card';

export type EnterCardProps = {
  /** Called with the group that was opened or joined. */
  onDone: (group: GroupRecord, sharingFailed: boolean) => void;
  /** This card or the other one is at work. */
  isBusy: boolean;
  runAlone: (work: () => Promise<void>) => void;
};

/** The two ways into a group for whoever has no link. */
export function NoGroupPaths({ onDone }: Pick<EnterCardProps, 'onDone'>) {
  const { run: runAlone, running } = useAction((work: () => Promise<void>) => work());
  const card = { onDone, runAlone, isBusy: running !== null };
  return (
    <AdaptiveGrid minItemWidth={320}>
      <CreateGroupCard {...card} />
      <JoinGroupCard {...card} />
    </AdaptiveGrid>
  );
}
