import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { formatNumber, formatPercent } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import type { ScoreComponent } from '@/store/scoring';
import { Card, ProgressRing, Row, radius, Stack, StepsIcon, space, Txt, useTheme } from '@/ui';
import { stepsRatio, stepsText } from './movement';
import { StepSource } from './step-source';

type StepsCardProps = { movement: ScoreComponent | undefined };

export function StepsCard({ movement }: StepsCardProps) {
  return (
    <Card>
      <Stack>
        <StepsProgress movement={movement} />
        <StepSource />
      </Stack>
    </Card>
  );
}

function StepsProgress({ movement }: StepsCardProps) {
  const { stepsTarget, stepsTargetIsPersonal } = useApp();
  const { today } = he;
  const { colors, leading, textScale } = useTheme();
  const { width, fontScale } = useWindowDimensions();
  // At 1.5 times the size, five digits don't fit beside the ring of a small phone.
  const hasLargeText = textScale > 1.1 || fontScale > 1.3;
  const isCompact = hasLargeText || width < 400;
  const squareSize = isCompact ? 64 : 80;

  const steps = movement?.achieved;
  const ratio = stepsRatio(movement, stepsTarget);
  const goal = stepsTargetIsPersonal ? today.stepsGoal : today.stepsGoalDefault;
  return (
    <View style={[styles.progress, hasLargeText && styles.stacked]}>
      <Stack gap={space.xs} style={hasLargeText ? undefined : styles.value}>
        <Row>
          <StepsIcon color={colors.domainSteps} />
          <Txt variant="bodySm" weight="medium" tone="muted">
            {today.stepsCard}
          </Txt>
        </Row>
        {/* The height of a number, so that the layout does not shift when the first steps arrive. */}
        <View style={[styles.number, { minHeight: leading('mega') }]}>
          <Txt
            variant={steps !== undefined ? 'mega' : 'h2'}
            weight="black"
            accessibilityRole="text"
          >
            {stepsText(movement)}
          </Txt>
        </View>
        <Txt variant="caption" tone="muted">
          {goal} {formatNumber(stepsTarget)}
        </Txt>
      </Stack>
      {ratio !== null ? (
        <ProgressRing
          ratio={ratio}
          size={isCompact ? 76 : 88}
          thickness={6}
          label={formatPercent(ratio)}
          accessibilityLabel={`${today.progress} ${today.stepsCard}`}
        />
      ) : null}
      {ratio === null && !hasLargeText ? (
        <View
          aria-hidden
          style={[
            styles.decoration,
            { width: squareSize, height: squareSize, backgroundColor: colors.actionAlt },
          ]}
        >
          <StepsIcon size={34} color={colors.domainSteps} />
        </View>
      ) : null}
    </View>
  );
}

const styles = StyleSheet.create({
  progress: { flexDirection: 'row', alignItems: 'center', gap: space.lg },
  // Large text needs the whole width.
  stacked: { flexDirection: 'column', alignItems: 'flex-start' },
  value: { flex: 1, minWidth: 0 },
  number: { justifyContent: 'center' },
  decoration: { alignItems: 'center', justifyContent: 'center', borderRadius: radius.xl },
});
