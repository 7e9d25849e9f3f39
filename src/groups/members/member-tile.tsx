import { StyleSheet, View } from 'react-native';
import { he } from '@/i18n/he';
import { radius, space, Txt, useTheme } from '@/ui';
import type { MemberMetric } from './member-shares';
import { shareLabel, shareValue } from './share-texts';

type MemberTileProps = { metric: MemberMetric; userId: string };

/** One of the things a member may share, and what they share of it today. */
export function MemberTile({ metric: { key, visible, value, stale }, userId }: MemberTileProps) {
  const { colors } = useTheme();
  const { sharing } = he.groups;
  const label = shareLabel(key);
  const shown = value === null ? null : shareValue(key, value);
  const status = () => {
    if (!visible) return sharing.hidden;
    if (stale) return he.profile.friendNotUpdatedToday;
    return shown === null ? sharing.noData : sharing.visible;
  };
  return (
    <View
      accessible
      role="figure"
      aria-label={`${label}: ${status()}${shown === null ? '' : `, ${shown}`}`}
      style={[styles.tile, { backgroundColor: colors.surfaceAlt }]}
    >
      <Txt variant="caption" tone="muted">
        {label}
      </Txt>
      {shown === null ? null : (
        <Txt
          variant="h3"
          weight="bold"
          accessibilityRole="text"
          testID={`group-member-value-${userId}-${key}`}
        >
          {shown}
        </Txt>
      )}
      <Txt variant={shown === null ? 'bodySm' : 'tiny'} tone={shown === null ? 'muted' : 'info'}>
        {status()}
      </Txt>
    </View>
  );
}

const styles = StyleSheet.create({
  tile: {
    flexGrow: 1,
    flexBasis: '45%',
    minWidth: 112,
    gap: space.xxs,
    padding: space.md,
    borderRadius: radius.md,
  },
});
