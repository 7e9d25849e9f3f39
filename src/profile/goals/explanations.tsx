import { Fragment, useState } from 'react';
import { View } from 'react-native';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { Card, Divider, SectionHeader } from '@/ui';
import { recommendationInput } from '../guidance/recommendation-input';
import { runRecommendations } from '../guidance/recommendations';
import { Reference, referenceText } from './reference';

/** What the literature says about somebody like this person, and why. */
export function Explanations() {
  const { profile, session } = useApp();
  const [now] = useState(() => new Date());
  const input = recommendationInput(session.ownerId, profile);
  const { energy, protein, water, fiber } = runRecommendations(input, {
    now,
    runId: 'goals-screen',
  }).outcomes;
  const hasNoNumber = (outcome: typeof energy) => Number(referenceText(outcome) === null);
  const outcomes = [energy, protein, water, fiber].sort((a, b) => hasNoNumber(a) - hasNoNumber(b));
  return (
    <View>
      <SectionHeader title={he.insights.goalsExplained} subtitle={he.goals.referenceOnlyBody} />
      <Card>
        {outcomes.map((outcome, index) => (
          <Fragment key={outcome.domain}>
            {index > 0 ? <Divider /> : null}
            <Reference outcome={outcome} />
          </Fragment>
        ))}
      </Card>
    </View>
  );
}
