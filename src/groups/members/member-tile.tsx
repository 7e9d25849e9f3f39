import { StyleSheet, View } from 'react-native';
import { he } from '@/i18n/he';
import { radius, space, Txt, useTheme } from '@/ui';
import { formatMetric, type MemberMetric } from './member-shares';

type MemberTileProps = { metric: MemberMetric; userId: string };

/** One shared number of a member, or why there is none. */
export function MemberTile({ metric, userId }: MemberTileProps) {
  const { key, label, visible, stale } = metric;
  const value = formatMetric(metric);
  const { colors } = useTheme();
  const { sharing } = he.groups;
  const status = () => {
    if (!visible) return sharing.hidden;
    if (stale) return he.profile.friendNotUpdatedToday;
    return value === null ? sharing.noData : sharing.visible;
  };
  return (
    <View
      accessible
      role="figure"
      aria-label={`${label}: ${status()}${value === null ? '' : `, ${value}`}`}
      style={[styles.tile, { backgroundColor: colors.surfaceAlt }]}
    >
      <Txt variant="caption" tone="muted">
        {label}
      </Txt>
      {value === null ? null : (
        <Txt
          variant="h3"
          weight="bold"
          accessibilityRole="text"
          testID={`group-member-value-${userId}-${key}`}
        >
          {value}
        </Txt>
      )}
      <Txt variant={value === null ? 'bodySm' : 'tiny'} tone={value === null ? 'muted' : 'info'}>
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
