import { he } from '@/i18n/he';
import type { SleepNight } from '@/sleep/stored-night';
import type { NightCycleDetail } from '../evidence/night-cycles';
import type { NightTimeline } from '../evidence/night-timeline';
import type { FormatClock } from './clock-range';
import { Hypnogram } from './hypnogram';

type StoredHypnogramProps = {
  night: Pick<SleepNight, 'epochs'>;
  timeline: NightTimeline;
  cycles: readonly NightCycleDetail[];
  /** Null when all of them are meant. */
  selectedCycleIndex: number | null;
  /** When something like a snore was heard, the earliest first. */
  soundMarkers: readonly number[];
  formatClock: FormatClock;
};

/** The hypnogram of a stored night, in the application's own words. */
export function StoredHypnogram({ night, timeline, ...shown }: StoredHypnogramProps) {
  const { sleep } = he;
  const { startedAt, endedAt, asleepAt } = timeline;
  return (
    <Hypnogram
      {...shown}
      epochs={night.epochs}
      startAt={startedAt}
      endAt={endedAt}
      asleepAt={asleepAt}
      startLabel={shown.formatClock(startedAt)}
      endLabel={shown.formatClock(endedAt)}
      accessibleSummary={sleep.nightGraphAccessible}
      stageLabels={{
        awake: sleep.stageAwake,
        rem: sleep.stageRem,
        light: sleep.stageLight,
        deep: sleep.stageDeep,
      }}
      depthAxisLabel={sleep.nightDepthAxis}
      timeAxisLabel={sleep.nightTimeAxis}
      curveLabel={sleep.nightCurveLegend}
      gapLabel={sleep.gapLabel}
      asleepLabel={sleep.nightEstimatedAsleep}
      cycleLabel={sleep.cycleBreakdownTitle}
      soundLabel={sleep.nightSnoreMarker}
      curveNote={sleep.nightCurveNote}
    />
  );
}
