import { he } from '@/i18n/he';
import { useAction } from '@/screen/use-action';
import { AdaptiveGrid, Card, Stack, space, Txt } from '@/ui';
import { CreateGroupCard } from './create-group-card';
import type { EnterGroupProps } from './enter-card';
import { JoinGroupCard } from './join-group-card';

type NoGroupPathsProps = Pick<EnterGroupProps, 'onDone'> & { hasGroups?: boolean };

/** Two cards: create a group, or join one with a code. */
export function NoGroupPaths({ onDone, hasGroups = false }: NoGroupPathsProps) {
  const { noGroupTitle, noGroupBody } = he.groups;
  const { run: runExclusive, running } = useAction((work: () => Promise<void>) => work());
  const card = { onDone, runExclusive, isBusy: running !== null };
  return (
    <Stack gap={space.lg}>
      {hasGroups ? null : (
        <Card variant="outline">
          <Stack gap={space.xs}>
            <Txt variant="h3" weight="bold">
              {noGroupTitle}
            </Txt>
            <Txt tone="muted">{noGroupBody}</Txt>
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
