import { useState } from 'react';
import type { GroupRecord } from '@/api/group-schemas';
import { updateGroupSharing } from '@/api/sharing';
import { MEMBER_SHARE_KEYS, type SharingVisibility } from '@/api/sharing-schemas';
import { he } from '@/i18n/he';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { FriendsIcon, LabelledField, Row, SectionHeader, Toggle, Txt } from '@/ui';
import { createMyGroup } from '../group-calls';
import { defaultNewGroupVisibility, groupSharingSummary } from '../sharing/sharing-summary';
import { EnterCard, type EnterGroupProps } from './enter-card';

/** Creates a group, and then shares with it what is switched on in the card. */
function useCreateGroup(onDone: (group: GroupRecord, sharingFailed: boolean) => void) {
  const { session, store, today, timeZone } = useApp();
  return useAction(async (name: string, visibility: SharingVisibility) => {
    const { ownerId } = session;
    const own = { expectedOwnerId: ownerId };
    const created = await createMyGroup(name, own);
    if (!created.ok) return created.message;
    const hasFailed = await groupSharingSummary(store, ownerId, today, timeZone, visibility)
      .then((summary) => updateGroupSharing(created.value.id, { visibility, summary }, own))
      .then(
        () => false,
        () => true,
      );
    onDone(created.value, hasFailed);
    return null;
  });
}

/** Form for a new group: its name, and what its members may see of the owner. */
export function CreateGroupCard({ onDone, isBusy, runExclusive }: EnterGroupProps) {
  const { groups } = he;
  const [name, setName] = useState('');
  const [visibility, setVisibility] = useState(defaultNewGroupVisibility);
  const creating = useCreateGroup((group, sharingFailed) => {
    setName('');
    onDone(group, sharingFailed);
  });
  return (
    <EnterCard
      Icon={FriendsIcon}
      title={groups.createTitle}
      body={groups.createBody}
      error={creating.result}
      button={{
        label: creating.running ? groups.creating : groups.createAction,
        loading: creating.running !== null,
        disabled: isBusy || name.trim() === '',
        onPress: () => runExclusive(() => creating.run(name, visibility)),
      }}
    >
      <Row>
        <LabelledField
          label={groups.nameLabel}
          placeholder={groups.namePlaceholder}
          value={name}
          editable={!isBusy}
          onChangeText={(text) => {
            setName(text);
            creating.forget();
          }}
        />
      </Row>
      <SectionHeader
        title={groups.sharing.newGroupChoiceTitle}
        subtitle={groups.sharing.newGroupChoiceBody}
      />
      {MEMBER_SHARE_KEYS.map((key) => {
        const isShown = visibility[key] === true;
        const state = isShown ? groups.sharing.visible : groups.sharing.hidden;
        return (
          <Row key={key} justify="space-between">
            <Txt style={{ flex: 1 }}>{groups.sharing[key]}</Txt>
            <Toggle
              label={`${groups.sharing[key]}: ${state}`}
              value={isShown}
              disabled={isBusy}
              onValueChange={(next) => setVisibility({ ...visibility, [key]: next })}
            />
          </Row>
        );
      })}
    </EnterCard>
  );
}
