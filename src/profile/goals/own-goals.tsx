import { Fragment } from 'react';
import { View } from 'react-native';
import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import type { GoalVersionRow } from '@/store/tables/profile';
import { Badge, Card, Divider, ListRow, Row, SectionHeader, Txt } from '@/ui';

const names = new Map(Object.entries(he.goals));

/** The goals that the owner has set. */
export function OwnGoals({ goals }: { goals: readonly GoalVersionRow[] }) {
  return (
    <View>
      <SectionHeader title={he.goals.title} subtitle={he.goals.sourceUser} />
      <Card>
        {goals.length === 0 ? <Txt>{he.uiSettings.noPersonalGoal}</Txt> : null}
        {goals.map((goal, index) => (
          <Fragment key={goal.id}>
            {index > 0 ? <Divider /> : null}
            <OwnGoal goal={goal} />
          </Fragment>
        ))}
      </Card>
    </View>
  );
}

function OwnGoal({ goal: { domain, value } }: { goal: GoalVersionRow }) {
  const { isDemo } = useApp().session;
  const { common, goals } = he;
  return (
    <ListRow
      title={names.get(domain) ?? domain}
      subtitle={goals.sourceUser}
      trailing={
        <Row>
          <Txt weight="bold">{value === null ? common.noData : formatNumber(value)}</Txt>
          {isDemo ? <Badge tone="demo" label={common.exampleOnly} /> : null}
        </Row>
      }
    />
  );
}
