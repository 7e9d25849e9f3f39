import { he } from '@/i18n/he';
import { Badge, Row, space, Txt } from '@/ui';
import { formatMetric, type MemberMetric } from '../members/member-shares';

type SharedRowProps = {
  metric: MemberMetric;
  /** The group has never received anything from this member. */
  neverSynced: boolean;
};

export function SharedRow({ metric, neverSynced }: SharedRowProps) {
  const { label, visible } = metric;
  return (
    <Row wrap justify="space-between" gap={space.sm} style={{ paddingVertical: space.md }}>
      <Txt style={{ flexShrink: 1 }}>{label}</Txt>
      {visible ? (
        <SharedValue metric={metric} neverSynced={neverSynced} />
      ) : (
        <Badge label={he.profile.friendHidden} />
      )}
    </Row>
  );
}

function SharedValue({ metric, neverSynced }: SharedRowProps) {
  const { groups, profile } = he;
  const value = formatMetric(metric);
  if (value !== null) return <Txt weight="bold">{value}</Txt>;
  const outdated = neverSynced ? groups.sharing.noSyncYet : profile.friendNotUpdatedToday;
  return (
    <Txt weight="bold" tone="muted" style={{ flexShrink: 1 }}>
      {metric.stale ? outdated : profile.friendNoData}
    </Txt>
  );
}
