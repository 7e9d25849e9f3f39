import { useState } from 'react';
import { he } from '@/i18n/he';
import { useFormatClock } from '@/screen/use-format-clock';
import { Button, Card, Deferred, SectionHeader, Stack, space, Txt } from '@/ui';
import type { ShownNight } from '../screen/read-shown-night';
import type { SleepNight } from '../to-sleep-night';
import { Hypnogram } from './charts/hypnogram';
import { Cycles } from './cycles';
import { Efficiency } from './efficiency';
import { evidenceOf, type SleepFacts } from './night-facts';
import { NightOverview } from './night-overview';
import { NightSignals } from './night-signals';
import { NoEstimate } from './no-estimate';
import { SleepFigures } from './sleep-figures';

type NightReportProps = { shown: ShownNight; night: SleepNight; facts: SleepFacts };

/** The report of a measured night: overview, hypnogram, figures, cycles and signals. */
export function NightReport({ shown, night, facts }: NightReportProps) {
  const { sleep } = he;
  const formatClock = useFormatClock();
  const [cycle, chooseCycle] = useState<number | null>(null);
  const [isOpen, setOpen] = useState(false);
  const { isUsable, measurement, timeline, cycles, efficiency } = facts;
  const rest = isUsable ? null : evidenceOf(shown, timeline)?.restEstimate;
  const snores = shown.sounds
    .filter(({ kind }) => kind === 'snore')
    .map(({ startAt }) => Date.parse(startAt));
  return (
    <Card>
      <Stack gap={space.xxl}>
        <NightOverview
          formatClock={formatClock}
          night={night}
          timeline={timeline}
          usable={isUsable}
          coverage={measurement.coveragePercent}
          restEstimate={rest}
        />
        <Deferred>
          {measurement.usable && timeline?.asleepAt === null ? (
            <Txt variant="caption" tone="muted">
              {sleep.nightCurveUnavailable}
            </Txt>
          ) : null}
          {timeline && timeline.asleepAt !== null ? (
            <Stack gap={space.sm}>
              <SectionHeader title={sleep.nightGraphTitle} subtitle={sleep.nightGraphSubtitle} />
              <Hypnogram
                formatClock={formatClock}
                epochs={night.epochs}
                timeline={timeline}
                cycles={cycles}
                selectedCycleIndex={cycle}
                soundMarkers={snores}
              />
            </Stack>
          ) : null}
          <Efficiency night={night} efficiency={efficiency} />
          {isUsable ? (
            <SleepFigures night={night} efficiency={efficiency} />
          ) : (
            <NoEstimate timeInBedMinutes={night.timeInBedMinutes} measurement={measurement} />
          )}
          {cycles.length > 0 ? (
            <Cycles cycles={cycles} chosen={cycle} onChoose={chooseCycle} />
          ) : null}
          <Button
            variant="secondary"
            aria-expanded={isOpen}
            label={isOpen ? sleep.reportHideEvidence : sleep.reportShowEvidence}
            onPress={() => setOpen(!isOpen)}
          />
          {isOpen ? <NightSignals shown={shown} timeline={timeline} /> : null}
        </Deferred>
      </Stack>
    </Card>
  );
}
