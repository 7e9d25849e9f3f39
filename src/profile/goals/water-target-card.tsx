import { formatNumber, formatVolume } from '@/i18n/format';
import { he } from '@/i18n/he';
import type { GoalVersionRow } from '@/store/tables/profile';
import { Button, Card, Chip, Row, Stack, space, Txt, useTheme, WaterIcon } from '@/ui';
import { useWaterTarget } from './use-water-target';

const WATER_CUP_CHOICES = [6, 8, 10, 12] as const;

export function WaterTargetCard({ goals }: { goals: readonly GoalVersionRow[] }) {
  const { colors } = useTheme();
  const { targetMl, cups, isWriting, choose, clear } = useWaterTarget(goals);
  const texts = he.goals;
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
          {texts.waterTargetBody}
        </Txt>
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
        <Txt variant="bodySm" weight="medium" aria-live="polite">
          {targetMl === null
            ? texts.waterTargetNone
            : `${texts.waterTargetCurrent} ${formatVolume(targetMl)}`}
        </Txt>
        {targetMl === null ? null : (
          <Button
            variant="ghost"
            label={texts.waterTargetClear}
            disabled={isWriting}
            onPress={clear}
          />
        )}
      </Stack>
    </Card>
  );
}
