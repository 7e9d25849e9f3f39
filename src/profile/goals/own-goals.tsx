import { useRouter } from 'expo-router';
import { Fragment } from 'react';
import { View } from 'react-native';
import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import type { GoalVersionRow } from '@/store/tables/profile';
import { Card, Chevron, Divider, ListRow, Row, SectionHeader, Txt } from '@/ui';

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
  const { common, goals } = he;
  const router = useRouter();
  const names = new Map(Object.entries(goals));
  const amount = <Txt weight="bold">{value === null ? common.noData : formatNumber(value)}</Txt>;
  // The others are changed on this screen, or nowhere.
  const isChangedElsewhere = domain === 'steps';
  return (
    <ListRow
      title={names.get(domain) ?? domain}
      subtitle={goals.sourceUser}
      trailing={
        isChangedElsewhere ? (
          <Row>
            {amount}
            <Chevron />
          </Row>
        ) : (
          amount
        )
      }
      onPress={isChangedElsewhere ? () => router.push('/steps') : undefined}
    />
  );
}
