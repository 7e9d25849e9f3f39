import { he } from '@/i18n/he';
import { Badge, Row, space, Txt } from '@/ui';
import type { MemberMetric } from '../members/member-shares';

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

function SharedValue({ metric: { stale, value }, neverSynced }: SharedRowProps) {
  const { groups, profile } = he;
  if (value !== null) return <Txt weight="bold">{value}</Txt>;
  const outdated = neverSynced ? groups.sharing.noSyncYet : profile.friendNotUpdatedToday;
  return (
    <Txt weight="bold" tone="muted" style={{ flexShrink: 1 }}>
      {stale ? outdated : profile.friendNoData}
    </Txt>
  );
}
