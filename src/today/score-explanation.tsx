import { StyleSheet } from 'react-native';
import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';
import { DEFAULT_SCORING_CONFIG, MOST_SCORE } from '@/store/scoring';
import { Card, Row, Stack, space, Txt } from '@/ui';

const { weights, habitCount, persistenceThreshold } = DEFAULT_SCORING_CONFIG;

export function ScoreExplanation() {
  const { score } = he;
  const parts = [
    { title: score.movement, count: weights.movement },
    { title: score.workout, count: weights.workout },
    { title: score.habits, count: habitCount * weights.habit },
  ];
  const { capped, pendingNotZero, restExcluded, noPointsFor, privacyNeutral } = score.rules;
  return (
    <Card variant="outline">
      <Stack gap={space.lg}>
        <Stack gap={space.xs}>
          <Txt weight="bold">{score.howItWorksTitle}</Txt>
          <Txt variant="bodySm" tone="muted">
            {score.howItWorksIntro}
          </Txt>
        </Stack>
        <Stack gap={space.xs}>
          {parts.map((part) => (
            <ScoreRuleLine key={part.title} label={fill(score.upTo, part)} />
          ))}
        </Stack>
        <Stack gap={space.xs}>
          <Txt variant="bodySm">{fill(score.whole, { total: MOST_SCORE })}</Txt>
          <Txt variant="bodySm">{fill(score.persistence, { min: persistenceThreshold })}</Txt>
        </Stack>
        <Stack gap={space.xs}>
          {[capped, pendingNotZero, restExcluded, noPointsFor, privacyNeutral].map((rule) => (
            <ScoreRuleLine key={rule} label={rule} />
          ))}
        </Stack>
      </Stack>
    </Card>
  );
}

function ScoreRuleLine({ label }: { label: string }) {
  return (
    <Row align="flex-start">
      <Txt aria-hidden variant="bodySm" tone="muted">
        ·
      </Txt>
      <Txt variant="bodySm" tone="muted" style={styles.rule}>
        {label}
      </Txt>
    </Row>
  );
}

const styles = StyleSheet.create({ rule: { flex: 1 } });
