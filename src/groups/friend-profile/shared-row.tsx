import { he } from '@/i18n/he';
import { Badge, Row, space, Txt } from '@/ui';
import type { MemberMetric } from '../members/member-shares';
import { shareLabel, shareValue } from '../members/share-texts';

type SharedRowProps = { metric: MemberMetric /** Nothing has ever come. */; isSilent: boolean };

export function SharedRow({ metric, isSilent }: SharedRowProps) {
  const { key, visible } = metric;
  return (
    <Row wrap justify="space-between" gap={space.sm} style={{ paddingVertical: space.md }}>
      <Txt style={{ flexShrink: 1 }}>{shareLabel(key)}</Txt>
      {visible ? (
        <SharedValue metric={metric} isSilent={isSilent} />
      ) : (
        <Badge label={he.profile.friendHidden} />
      )}
    </Row>
  );
}

function SharedValue({ metric: { key, stale, value }, isSilent }: SharedRowProps) {
  const { groups, profile } = he;
  if (value !== null) return <Txt weight="bold">{shareValue(key, value)}</Txt>;
  const old = isSilent ? groups.sharing.noSyncYet : profile.friendNotUpdatedToday;
  return (
    <Txt weight="bold" tone="muted" style={{ flexShrink: 1 }}>
      {stale ? old : profile.friendNoData}
    </Txt>
  );
}
