import { he } from '@/i18n/he';
import { Badge, Row, space, Txt } from '@/ui';
import type { MemberMetric } from '../members/member-shares';

type SharedRowProps = { metric: MemberMetric /** Nothing has ever come. */; isSilent: boolean };

export function SharedRow({ metric, isSilent }: SharedRowProps) {
  const { label, visible } = metric;
  return (
    <Row wrap justify="space-between" gap={space.sm} style={{ paddingVertical: space.md }}>
      <Txt style={{ flexShrink: 1 }}>{label}</Txt>
      {visible ? (
        <SharedValue metric={metric} isSilent={isSilent} />
      ) : (
        <Badge label={he.profile.friendHidden} />
      )}
    </Row>
  );
}

function SharedValue({ metric: { stale, value }, isSilent }: SharedRowProps) {
  const { groups, profile } = he;
  if (value !== null) return <Txt weight="bold">{value}</Txt>;
  const old = isSilent ? groups.sharing.noSyncYet : profile.friendNotUpdatedToday;
  return (
    <Txt weight="bold" tone="muted" style={{ flexShrink: 1 }}>
      {stale ? old : profile.friendNoData}
    </Txt>
  );
}
