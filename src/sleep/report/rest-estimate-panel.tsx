import { he, type Strings } from '@/i18n/he';
import { AdaptiveGrid, StatTile, space, Txt } from '@/ui';
import { clockRange, type FormatClock } from './charts/clock-range';
import type { RestEstimate } from './evidence/rest-estimate';
import { timeFigure } from './minutes-text';
import { Note, Panel } from './panel';

const SOURCES = {
  'movement-and-both': 'nightRestEstimateBothSource',
  'movement-and-snoring': 'nightRestEstimateSnoreSource',
  'movement-and-rhythm': 'nightRestEstimateRhythmSource',
} as const satisfies Record<RestEstimate['source'], keyof Strings['sleep']>;

type RestEstimatePanelProps = {
  rest: RestEstimate;
  formatClock: FormatClock;
};

/** The estimated rest with its ranges, and a note that rest is not proven sleep. */
export function RestEstimatePanel({ rest, formatClock }: RestEstimatePanelProps) {
  const { sleep } = he;
  const { startRange, endRange, minutes, source } = rest;
  const between = ({ fromT, toT }: RestEstimate['startRange']) =>
    clockRange(sleep.nightRestEstimateRange, formatClock, fromT, toT);
  return (
    <Panel outlined testID="night-rest-estimate">
      <Txt weight="bold">{sleep.nightRestEstimateTitle}</Txt>
      <AdaptiveGrid minItemWidth={134} gap={space.sm}>
        <StatTile label={sleep.nightRestEstimateStart} value={between(startRange)} />
        <StatTile label={sleep.nightRestEstimateDuration} {...timeFigure(minutes)} />
        {endRange ? (
          <StatTile label={sleep.nightRestEstimateEnd} value={between(endRange)} />
        ) : null}
      </AdaptiveGrid>
      {endRange ? null : <Note>{sleep.nightRestEstimateTrackingEnd}</Note>}
      <Note>{sleep[SOURCES[source]]}</Note>
      <Note>{sleep.nightRestEstimateCaution}</Note>
    </Panel>
  );
}
