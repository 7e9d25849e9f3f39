import { Fragment } from 'react';
import type { LeaderboardRow } from '@/api/group-schemas';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { Card, Divider, space, Txt } from '@/ui';
import { LeaderRow } from './leader-row';

type LeaderListProps = {
  /** Undefined when the league could not be read. */
  rows: readonly LeaderboardRow[] | undefined;
  detailed?: boolean;
};

/** The league table, in the order that the server has ranked it. */
export function LeaderList({ rows, detailed }: LeaderListProps) {
  const { session } = useApp();
  const { errors, leaderboardEmpty } = he.groups;
  if (!rows?.length) {
    return (
      <Card>
        <Txt tone={rows ? 'muted' : 'warning'}>{rows ? leaderboardEmpty : errors.loadFailed}</Txt>
      </Card>
    );
  }
  return (
    <Card padded={false} style={{ padding: space.sm }}>
      {rows.map((row, index) => (
        <Fragment key={row.userId}>
          {index > 0 ? <Divider /> : null}
          <LeaderRow row={row} isMe={row.userId === session.ownerId} detailed={detailed} />
        </Fragment>
      ))}
    </Card>
  );
}
