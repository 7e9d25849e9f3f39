import { StyleSheet } from 'react-native';
import type { GroupRecord } from '@/api/group-schemas';
import { counted } from '@/i18n/counted';
import { he } from '@/i18n/he';
import { Badge, Card, FriendsIcon, IconTile, Row, Stack, space, Txt, useTheme } from '@/ui';
import { groupDisplayName, isGroupManager } from './group-display';

type GroupSelectorCardProps = { group: GroupRecord; selected: boolean; onSelect: () => void };

/** A card that selects one of the owner's groups. */
export function GroupSelectorCard({ group, selected, onSelect }: GroupSelectorCardProps) {
  const { groups, uxRefresh } = he;
  const { colors } = useTheme();
  const name = groupDisplayName(group);
  const label = `${groups.selectGroup} ${name}`;
  return (
    <Card
      padded={false}
      accessibilityLabel={selected ? `${label}, ${groups.selectedGroup}` : label}
      onPress={onSelect}
      style={[
        styles.card,
        selected && {
          borderWidth: 2,
          borderColor: colors.action,
          backgroundColor: colors.actionAlt,
        },
      ]}
    >
      <Row wrap gap={space.md}>
        <GroupTile />
        <Stack gap={space.xxs} style={besideTile}>
          <Txt weight="bold" tone={selected ? 'onActionAlt' : 'default'}>
            {name}
          </Txt>
          <Txt variant="caption" tone={selected ? 'onActionAlt' : 'muted'}>
            {group.memberCount === null
              ? uxRefresh.groupMemberCountUnknown
              : counted(group.memberCount, 'friends')}
          </Txt>
        </Stack>
        {selected ? <Badge label={groups.selectedGroup} tone="info" /> : null}
        {!selected && isGroupManager(group) ? <Badge label={groups.roleManager} /> : null}
      </Row>
    </Card>
  );
}

/** Lets a long name grow beside the tile; a badge that no longer fits wraps below. */
export const besideTile = { flexGrow: 1, flexShrink: 1, flexBasis: 130, minWidth: 0 } as const;

export function GroupTile() {
  const { colors } = useTheme();
  return (
    <IconTile color={colors.surfaceAlt}>
      <FriendsIcon color={colors.action} />
    </IconTile>
  );
}

const styles = StyleSheet.create({
  card: { borderWidth: 1, padding: space.md },
});
