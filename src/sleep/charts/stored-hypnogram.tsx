import type { Strings } from '@/i18n/he';
import type { NightCycleDetail } from '../evidence/night-cycles';
import type { NightTimeline } from '../evidence/night-timeline';
import type { SleepNight } from '../stored-night';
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
  strings: Strings['sleep'];
};

/** The hypnogram of a stored night, in the application's own words. */
export function StoredHypnogram({ night, timeline, strings, ...shown }: StoredHypnogramProps) {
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
      accessibleSummary={strings.nightGraphAccessible}
      stageLabels={{
        awake: strings.stageAwake,
        rem: strings.stageRem,
        light: strings.stageLight,
        deep: strings.stageDeep,
      }}
      depthAxisLabel={strings.nightDepthAxis}
      timeAxisLabel={strings.nightTimeAxis}
      curveLabel={strings.nightCurveLegend}
      gapLabel={strings.gapLabel}
      asleepLabel={strings.nightEstimatedAsleep}
      cycleLabel={strings.cycleBreakdownTitle}
      soundLabel={strings.nightSnoreMarker}
      curveNote={strings.nightCurveNote}
    />
  );
}
