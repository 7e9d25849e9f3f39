import { StyleSheet } from 'react-native';
import type { MemberRecord } from '@/api/group-schemas';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import {
  Avatar,
  Badge,
  Card,
  Chevron,
  hitTarget,
  Pressable,
  Row,
  Stack,
  space,
  Txt,
  useTheme,
  withAlpha,
} from '@/ui';
import { isGroupManager, memberDisplayName } from '../group-display';
import { GroupDailyNutrition } from './daily-nutrition';
import { GroupMealPhotos } from './meal-photos';
import { memberSharedMetrics } from './member-shares';
import { MemberTile } from './member-tile';

type GroupMemberCardProps = { member: MemberRecord; onOpen: () => void };

/** A member of a group with everything they share today. */
export function GroupMemberCard({ member, onOpen }: GroupMemberCardProps) {
  const { timeZone, today } = useApp();
  const metrics = memberSharedMetrics(member, today, timeZone);
  return (
    <Card testID={`group-member-card-${member.userId}`}>
      <Stack role="group" aria-label={memberDisplayName(member)}>
        <MemberHeader member={member} onOpen={onOpen} />
        <GroupDailyNutrition member={member} />
        <Row wrap align="stretch">
          {metrics.map((metric) => (
            <MemberTile key={metric.key} metric={metric} userId={member.userId} />
          ))}
        </Row>
        {metrics.some(({ visible }) => visible) ? null : (
          <Txt variant="caption" tone="muted">
            {he.profile.friendSharingHiddenBody}
          </Txt>
        )}
        <GroupMealPhotos member={member} />
      </Stack>
    </Card>
  );
}

function MemberHeader({ member, onOpen }: GroupMemberCardProps) {
  const { groups } = he;
  const { colors } = useTheme();
  const name = memberDisplayName(member);
  return (
    <Pressable
      role="button"
      aria-label={`${groups.openMemberProfile} ${name}`}
      android_ripple={{ color: withAlpha(colors.action, 0.16) }}
      onPress={onOpen}
      style={({ pressed }) => [styles.header, pressed && styles.pressed]}
    >
      <Avatar name={name} uri={member.avatarUrl} size={44} />
      <Stack gap={space.xs} style={styles.name}>
        <Txt weight="bold">{name}</Txt>
        {isGroupManager(member) ? (
          <Row>
            <Badge label={groups.roleManager} tone="info" />
          </Row>
        ) : null}
      </Stack>
      <Chevron tone="muted" />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  header: { flexDirection: 'row', alignItems: 'center', gap: space.md, minHeight: hitTarget },
  pressed: { opacity: 0.65 },
  name: { flex: 1, minWidth: 0 },
});
