import { he } from '@/i18n/he';
import { AdaptiveGrid, Stack, StatTile, space, Txt } from '@/ui';
import type { SleepNight } from '../stored-night';
import { timeFigure } from './minutes-text';

/** How long each stage lasted, as far as that can be estimated. */
export function StageFigures({ night }: { night: SleepNight }) {
  const { sleep } = he;
  return (
    <Stack>
      <AdaptiveGrid minItemWidth={135} gap={space.sm}>
        <StatTile label={sleep.stageDeep} {...timeFigure(night.minutesDeep)} />
        <StatTile label={sleep.stageLight} {...timeFigure(night.minutesLight)} />
        <StatTile label={sleep.stageRem} {...timeFigure(night.minutesRem)} />
        <StatTile label={sleep.cycles} value={night.cycleCount} />
      </AdaptiveGrid>
      <Txt variant="caption" tone="muted">
        {sleep.stagesEstimatedNote}
      </Txt>
    </Stack>
  );
}
