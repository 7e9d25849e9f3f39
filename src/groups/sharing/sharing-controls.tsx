import { MEMBER_SHARE_KEYS } from '@/api/sharing-schemas';
import { he } from '@/i18n/he';
import { Badge, Banner, Card, Divider, Row, SectionHeader, Stack, ToggleRow, Txt } from '@/ui';
import { type OwnMember, useSharingChoice } from './use-sharing-choice';

type GroupSharingControlsProps = {
  groupId: string;
  groupName: string;
  /** The owner's own entry in the member list. */
  member: OwnMember;
  onSaved?: () => void;
};

/** A card with the sharing switches of one group. */
export function GroupSharingControls(props: GroupSharingControlsProps) {
  const { groupId, groupName, member, onSaved } = props;
  const { sharing } = he.groups;
  const choice = useSharingChoice(groupId, member, onSaved);
  return (
    <Card>
      <SectionHeader title={sharing.title} subtitle={sharing.body} />
      <Row wrap justify="space-between">
        <Txt weight="bold" style={{ flexShrink: 1, minWidth: 0 }}>
          {groupName}
        </Txt>
        <Badge label={sharing.onlyThisGroup} tone="info" />
      </Row>
      {MEMBER_SHARE_KEYS.map((key, index) => (
        <Stack key={key} gap={0}>
          {index > 0 ? <Divider /> : null}
          <ToggleRow
            title={sharing[key]}
            label={`${sharing[key]}, ${groupName}`}
            subtitle={choice.visibility[key] ? sharing.visible : sharing.hidden}
            value={choice.visibility[key] === true}
            disabled={!choice.canChange}
            onValueChange={(isShown) => choice.change(key, isShown)}
          />
        </Stack>
      ))}
      <ChoiceStatus {...choice} />
    </Card>
  );
}

type Status = Pick<
  ReturnType<typeof useSharingChoice>,
  'isSaving' | 'isSaved' | 'hasFailed' | 'isUnknown'
>;

function ChoiceStatus({ isSaving, isSaved, hasFailed, isUnknown }: Status) {
  const { sharing } = he.groups;
  if (hasFailed) return <Banner tone="warning" title={sharing.saveFailed} />;
  if (isUnknown) return <Banner tone="warning" title={sharing.saveUnknown} />;
  if (!isSaving && !isSaved) return null;
  return (
    <Txt variant="caption" tone={isSaving ? 'muted' : 'info'} aria-live="polite">
      {isSaving ? sharing.saving : sharing.saved}
    </Txt>
  );
}
