import { useRouter } from 'expo-router';
import { Fragment } from 'react';
import { formatRange } from '@/i18n/format';
import { he } from '@/i18n/he';
import { recommendationInput } from '@/profile/guidance/recommendation-input';
import { type RecommendationOutcome, runRecommendations } from '@/profile/guidance/recommendations';
import { useApp } from '@/screen/use-app';
import { Badge, Banner, Button, Card, Divider, ListRow, SectionHeader, Stack, space } from '@/ui';

const DOMAINS = ['energy', 'protein', 'water', 'fiber'] as const;

type ReferenceSectionProps = {
  /** When the list was opened; null while it is closed. */
  openedAt: Date | null;
  onToggle: (openedAt: Date | null) => void;
};

/** Reference values for food and drink, in a list that can be opened. */
export function ReferenceSection({ openedAt, onToggle }: ReferenceSectionProps) {
  const { common, insights } = he;
  const router = useRouter();
  return (
    <Stack gap={space.sm}>
      <SectionHeader
        title={insights.goalsExplained}
        action={common.whyThisGoal}
        onAction={() => router.push('/profile/goals')}
      />
      <Button
        variant="secondary"
        label={openedAt ? insights.hideGoals : insights.showGoals}
        aria-expanded={openedAt !== null}
        onPress={() => onToggle(openedAt ? null : new Date())}
      />
      {openedAt ? <References now={openedAt} /> : null}
    </Stack>
  );
}

function References({ now }: { now: Date }) {
  const { profile, session } = useApp();
  const { goals } = he;
  const router = useRouter();
  const input = recommendationInput(session.ownerId, profile);
  const { outcomes } = runRecommendations(input, { now, runId: 'insights' });
  return (
    <>
      <Card>
        {DOMAINS.map((domain, index) => {
          const title = goals[domain];
          const status = statusText(outcomes[domain]);
          const amount = amountText(outcomes[domain]);
          return (
            <Fragment key={domain}>
              {index > 0 ? <Divider /> : null}
              <ListRow
                title={title}
                subtitle={status}
                trailing={<Badge label={amount} />}
                accessibilityLabel={[title, amount, status].join(', ')}
                onPress={() => router.push('/profile/goals')}
              />
            </Fragment>
          );
        })}
      </Card>
      <Banner tone="warning" title={goals.referenceOnlyBody} />
    </>
  );
}

function statusText({ status }: RecommendationOutcome): string {
  const { goals, rules } = he;
  if (status === 'rule-not-approved') return goals.referenceOnly;
  return status === 'needs-data' ? rules.explain.needsData : goals.notActive;
}

const amountText = ({ range }: RecommendationOutcome) =>
  range ? formatRange(range.low, range.high) : he.common.noData;
