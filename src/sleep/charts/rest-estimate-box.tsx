import type { Strings } from '@/i18n/he';
import { AdaptiveGrid, StatTile, space, Txt } from '@/ui';
import type { RestEstimate } from '../evidence/rest-estimate';
import { timeFigure } from '../minutes-text';
import { clockRange, type FormatClock } from './clock-range';
import { NightBox, Note } from './night-box';

const SOURCES = {
  'movement-and-both': 'nightRestEstimateBothSource',
  'movement-and-snoring': 'nightRestEstimateSnoreSource',
  'movement-and-rhythm': 'nightRestEstimateRhythmSource',
} as const satisfies Record<RestEstimate['source'], keyof Strings['sleep']>;

type RestEstimateBoxProps = {
  rest: RestEstimate;
  formatClock: FormatClock;
  strings: Strings['sleep'];
};

/** Somebody who lies still and is heard resting may well be asleep, but nobody can tell. */
export function RestEstimateBox({ rest, formatClock, strings }: RestEstimateBoxProps) {
  const { startRange, endRange, minutes, source } = rest;
  const between = ({ fromT, toT }: RestEstimate['startRange']) =>
    clockRange(strings.nightRestEstimateRange, formatClock, fromT, toT);
  return (
    <NightBox outlined testID="night-rest-estimate">
      <Txt weight="bold">{strings.nightRestEstimateTitle}</Txt>
      <AdaptiveGrid minItemWidth={134} gap={space.sm}>
        <StatTile label={strings.nightRestEstimateStart} value={between(startRange)} />
        <StatTile label={strings.nightRestEstimateDuration} {...timeFigure(minutes)} />
        {endRange ? (
          <StatTile label={strings.nightRestEstimateEnd} value={between(endRange)} />
        ) : null}
      </AdaptiveGrid>
      {endRange ? null : <Note>{strings.nightRestEstimateTrackingEnd}</Note>}
      <Note>{strings[SOURCES[source]]}</Note>
      <Note>{strings.nightRestEstimateCaution}</Note>
    </NightBox>
  );
}
