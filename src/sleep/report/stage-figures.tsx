import { he } from '@/i18n/he';
import { AdaptiveGrid, Stack, StatTile, space, Txt } from '@/ui';
import type { SleepStage } from '../measure/sleep-stages';
import { timeFigure } from './minutes-text';

type StageFiguresProps = { minutes: Record<SleepStage, number>; cycles: number };

/** How long each stage lasted, as far as that can be estimated. */
export function StageFigures({ minutes, cycles }: StageFiguresProps) {
  const { sleep } = he;
  return (
    <Stack>
      <AdaptiveGrid minItemWidth={135} gap={space.sm}>
        <StatTile label={sleep.stageDeep} {...timeFigure(minutes.deep)} />
        <StatTile label={sleep.stageLight} {...timeFigure(minutes.light)} />
        <StatTile label={sleep.stageRem} {...timeFigure(minutes.rem)} />
        <StatTile label={sleep.cycles} value={cycles} />
      </AdaptiveGrid>
      <Txt variant="caption" tone="muted">
        {sleep.stagesEstimatedNote}
      </Txt>
    </Stack>
  );
}
