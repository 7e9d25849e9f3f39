import { useState } from 'react';
import type { GroupRecord } from '@/api/group-schemas';
import { he } from '@/i18n/he';
import { AdaptiveGrid, Button, SectionHeader, Stack, space } from '@/ui';
import { NoGroupPaths } from '../enter/no-group-paths';
import { GroupNotLoaded } from '../group-not-loaded';
import { GroupSelectorCard } from '../group-selector-card';
import { GroupPanel } from './group-panel';
import { ScrollHere } from './scroll-here';
import type { FriendsTabData, useFriends } from './use-friends';

type GroupChoiceProps = {
  data: FriendsTabData;
  reading: ReturnType<typeof useFriends>;
  /** The group that was chosen, but is not loaded yet. */
  switchingTo: string | null;
  /** Scrolls to the group once it is loaded. */
  isNew: boolean;
  onSelect: (groupId: string) => void;
  onEnter: (group: GroupRecord, sharingFailed: boolean) => void;
};

/** The owner's groups to choose from, a button to add one, and the selected group. */
export function GroupChoice(props: GroupChoiceProps) {
  const { data, reading, switchingTo, isNew, onSelect, onEnter } = props;
  const { groups } = he;
  const [isAdding, setAdding] = useState(false);
  const shownId = data.shown?.group.id;
  return (
    <Stack gap={space.lg}>
      <Stack gap={0}>
        <SectionHeader title={groups.myGroupsTitle} subtitle={groups.sharing.selectGroupBody} />
        <AdaptiveGrid minItemWidth={260} gap={space.sm}>
          {data.groups.map((group) => (
            <GroupSelectorCard
              key={group.id}
              group={group}
              selected={group.id === (switchingTo ?? shownId)}
              onSelect={() => onSelect(group.id)}
            />
          ))}
        </AdaptiveGrid>
      </Stack>
      <Button
        variant="secondary"
        label={isAdding ? groups.hideAddGroup : groups.addGroup}
        onPress={() => setAdding(!isAdding)}
      />
      {isAdding ? (
        <NoGroupPaths
          hasGroups
          onDone={(group, sharingFailed) => {
            setAdding(false);
            onEnter(group, sharingFailed);
          }}
        />
      ) : null}
      {switchingTo || !data.shown ? (
        <GroupNotLoaded reading={reading} />
      ) : (
        <ScrollHere key={shownId} isWanted={isNew}>
          <GroupPanel shown={data.shown} onReload={reading.reload} />
        </ScrollHere>
      )}
    </Stack>
  );
}
