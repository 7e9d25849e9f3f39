import type { GroupRecord } from '@/api/group-schemas';
import { useAction } from '@/shell/use-action';
import { useApp } from '@/shell/use-app';
import { AdaptiveGrid, Card, Stack, space, Txt } from '@/ui';
import { CreateGroupCard } from './create-group-card';
import { JoinGroupCard } from './join-group-card';

type OnDone = (group: GroupRecord, sharingFailed: boolean) => void;

export type EnterCardProps = {
  onDone: OnDone;
  /** This card or the other one is at work. */
  isBusy: boolean;
  runAlone: (work: () => Promise<void>) => void;
};

type NoGroupPathsProps = {
  /** Called with the group that was opened or joined. */
  onDone: OnDone;
  hasGroups?: boolean;
};

/** The two ways into a group for whoever has no link. */
export function NoGroupPaths({ onDone, hasGroups = false }: NoGroupPathsProps) {
  const { groups } = useApp().strings;
  const { run: runAlone, running } = useAction((work: () => Promise<void>) => work());
  const card = { onDone, runAlone, isBusy: running !== null };
  return (
    <Stack gap={space.lg}>
      {hasGroups ? null : (
        <Card variant="outline">
          <Stack gap={space.xs}>
            <Txt variant="h3" weight="bold">
              {groups.noGroupTitle}
            </Txt>
            <Txt variant="bodySm" tone="muted">
              {groups.noGroupBody}
            </Txt>
          </Stack>
        </Card>
      )}
      <AdaptiveGrid minItemWidth={320}>
        <CreateGroupCard {...card} />
        <JoinGroupCard {...card} />
      </AdaptiveGrid>
    </Stack>
  );
}
