import { StyleSheet, View } from 'react-native';
import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import type { GoalVersionRow } from '@/store/tables/profile';
import { Button, Card, Chip, Row, radius, Stack, space, Txt, useTheme, WaterIcon } from '@/ui';
import { recommendationInput } from '../guidance/recommendation-input';
import { blockingFlagsFor } from '../guidance/recommendations';
import { WATER_REFERENCE_ADULT } from '../guidance/rule-sets';
import { useWaterTarget } from './use-water-target';

const WATER_CUP_CHOICES = [6, 8, 10, 12] as const;

/** Sets the daily water target to a number of cups. */
export function WaterTargetCard({ goals }: { goals: readonly GoalVersionRow[] }) {
  const { profile, session } = useApp();
  const { colors } = useTheme();
  const { targetMl, cups, isWriting, choose, clear } = useWaterTarget(goals);
  const texts = he.goals;
  const input = recommendationInput(session.ownerId, profile);
  const hasReference = blockingFlagsFor(input, WATER_REFERENCE_ADULT).length === 0;
  const target = targetMl === null ? null : `${formatNumber(targetMl)} ${he.hydration.ml}`;
  return (
    <Card>
      <Stack gap={space.lg}>
        <Row gap={space.md}>
          <WaterIcon color={colors.domainWater} />
          <Txt variant="h3" weight="bold" style={{ flex: 1 }}>
            {texts.waterTargetTitle}
          </Txt>
        </Row>
        <Txt variant="bodySm" tone="muted">
          {hasReference ? texts.waterTargetBody : he.rules.explain.notEligible}
        </Txt>
        <View style={[styles.target, { backgroundColor: colors.surfaceAlt }]}>
          <Txt variant="caption" tone="muted">
            {texts.sourceUser}
          </Txt>
          <Txt variant={target ? 'h1' : 'h3'} weight="black" accessibilityRole="text">
            {target ?? texts.waterTargetNone}
          </Txt>
        </View>
        <Row wrap>
          {WATER_CUP_CHOICES.map((count) => (
            <Chip
              key={count}
              label={`${formatNumber(count)} ${he.hydration.cupsUnit}`}
              selected={count === cups}
              onPress={() => choose(count)}
            />
          ))}
        </Row>
        <Txt variant="caption" tone="muted" aria-live="polite">
          {target ? `${texts.waterTargetCurrent} ${target}` : texts.waterTargetNone}
        </Txt>
        {target ? (
          <Button
            variant="ghost"
            label={texts.waterTargetClear}
            loading={isWriting}
            onPress={clear}
          />
        ) : null}
      </Stack>
    </Card>
  );
}

const styles = StyleSheet.create({
  target: { gap: 2, padding: space.lg, borderRadius: radius.md },
});
