import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { Card, Row, Stack, space, Txt } from '@/ui';

export function ScoreExplanation() {
  const { score } = he;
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
          <ScoreRuleLine label={score.movement} />
          <ScoreRuleLine label={score.workout} />
          <ScoreRuleLine label={score.habits} />
        </Stack>
        <Stack gap={space.xs}>
          <ScoreRuleLine label={score.rules.capped} />
          <ScoreRuleLine label={score.rules.pendingNotZero} />
          <ScoreRuleLine label={score.rules.restExcluded} />
          <ScoreRuleLine label={score.rules.noPointsFor} />
          <ScoreRuleLine label={score.rules.privacyNeutral} />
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
