import { formatClock } from '@/i18n/format';
import { minuteOfDayInZone } from '@/store/days';
import type { SampleNight } from '@/testing/sample-nights';
import { Card, Stack } from '@/ui';
import { assessStoredNight, hasUsableSleepEstimate } from '../measure/stored-night-assessment';
import { Hypnogram } from '../report/charts/hypnogram';
import { describeNightCycles } from '../report/evidence/night-cycles';
import { analyzeNightEvidence } from '../report/evidence/night-evidence';
import { buildNightTimeline } from '../report/evidence/night-timeline';
import { NightOverview } from '../report/night-overview';
import { NightSignalsPanel } from '../report/night-signals-panel';

type ReportShownProps = SampleNight & { cycle: number | null };

const clock = (instant: number) => formatClock(minuteOfDayInZone(new Date(instant)));

/** All charts and panels of one night. */
export function ReportShown({ date, night, sounds, recordings, cycle }: ReportShownProps) {
  const usable = night !== null && hasUsableSleepEstimate(night);
  const timeline = night && buildNightTimeline(night, usable);
  const heard = [
    ...sounds,
    ...recordings.map(({ startedAt: startAt, endedAt: endAt }) => ({ startAt, endAt })),
  ];
  const evidence = analyzeNightEvidence({
    ownerId: 'dana',
    date,
    startedAt: timeline?.startedAt ?? Math.min(...heard.map(({ startAt }) => Date.parse(startAt))),
    endedAt: timeline?.endedAt ?? Math.max(...heard.map(({ endAt }) => Date.parse(endAt))),
    epochs: night?.epochs ?? [],
    sounds,
    recordings,
    acousticRhythmWindows: night?.acousticRhythmWindows,
    audioAnalysis: night?.audioAnalysis,
  });
  return (
    <Card>
      <Stack>
        {night ? (
          <NightOverview
            formatClock={clock}
            night={night}
            timeline={timeline}
            usable={usable}
            coverage={assessStoredNight(night).coveragePercent}
            restEstimate={evidence?.restEstimate}
          />
        ) : null}
        {night && timeline?.asleepAt ? (
          <Hypnogram
            formatClock={clock}
            epochs={night.epochs}
            timeline={timeline}
            cycles={describeNightCycles(night.cycles, night.epochs, timeline)}
            selectedCycleIndex={cycle}
            soundMarkers={sounds
              .filter(({ kind }) => kind === 'snore')
              .map(({ startAt }) => Date.parse(startAt))}
          />
        ) : null}
        <NightSignalsPanel
          formatClock={clock}
          evidence={evidence}
          hasRecordingFile={recordings.length > 0}
          hasUnknownRecordingDuration={recordings.some(
            ({ startedAt, endedAt }) => startedAt === endedAt,
          )}
          recordingIsPartial={recordings.length > 1}
        />
      </Stack>
    </Card>
  );
}
