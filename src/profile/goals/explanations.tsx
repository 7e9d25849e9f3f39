import { useState } from 'react';
import { View } from 'react-native';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { ScrollAnchor, SectionHeader, Stack, space } from '@/ui';
import { recommendationInput } from '../guidance/recommendation-input';
import { runRecommendations } from '../guidance/recommendations';
import { GoalCard, type GoalDomain } from './goal-card';

const DOMAINS = ['energy', 'protein', 'water', 'fiber'] as const;

/** The reference amounts for the owner, one card for each; one card at a time is expanded. */
export function Explanations() {
  const { profile, session } = useApp();
  const [expanded, setExpanded] = useState<GoalDomain | null>('energy');
  const [now] = useState(() => new Date());
  const input = recommendationInput(session.ownerId, profile);
  const { outcomes } = runRecommendations(input, { now, runId: 'goals-screen' });
  return (
    <View>
      <SectionHeader title={he.insights.goalsExplained} subtitle={he.goals.referenceOnly} />
      <Stack gap={space.lg}>
        {DOMAINS.map((domain) => (
          // An expanded card above it closes at the same time.
          <ScrollAnchor key={domain} partsAbove={Number(domain === expanded)}>
            <GoalCard
              domain={domain}
              outcome={outcomes[domain]}
              expanded={domain === expanded}
              onToggle={() => setExpanded(domain === expanded ? null : domain)}
            />
          </ScrollAnchor>
        ))}
      </Stack>
    </View>
  );
}
