import { fill } from '@/i18n/fill';
import { ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useChartTextGrowth } from '@/ui';
import type { NightEvidence } from '../evidence/night-evidence';
import { movementY } from './motion-curve';
import { NightAxis } from './night-axis';
import { NightChart, NightMark } from './night-chart';
import { nightColors } from './night-colors';
import { NIGHT_WIDTH } from './night-units';
import { SignalsDrawing } from './signals-drawing';
import { LANES, QUARTERS } from './signals-lanes';

const HEIGHT = 231;

type SignalsChartProps = {
  evidence: NightEvidence;
  formatClock: (instant: number) => string;
};

/** Movement and sound on one time axis. */
export function SignalsChart({ evidence, formatClock }: SignalsChartProps) {
  const { sleep } = he;
  const growth = useChartTextGrowth();
  const height = Math.max(HEIGHT, Math.ceil(HEIGHT * growth));
  const { startedAt, endedAt, buckets } = evidence;
  const start = formatClock(startedAt);
  const end = formatClock(endedAt);
  const { muted, cyan, violet, amber } = nightColors;

  const { motion, snore, otherSound, recording } = LANES;
  const rows = [
    { text: sleep.nightSignalsMovementAxis, lane: motion, color: cyan },
    { text: sleep.nightSignalsSnoreAxis, lane: snore, color: amber },
    { text: sleep.nightSignalsOtherSoundAxis, lane: otherSound, color: violet },
    { text: sleep.nightSignalsRecordingAxis, lane: recording, color: muted },
  ].map(({ lane, ...row }) => ({ ...row, y: lane.top + lane.height / 2 }));

  // With larger text, only one time fits between those at the ends.
  const marked = growth > 1.15 ? [0.5] : QUARTERS;
  return (
    <NightChart
      testID="night-signals-panel"
      accessibilityLabel={fill(sleep.nightSignalsAccessible, { from: ltr(start), to: ltr(end) })}
      height={height}
      rows={rows}
      overlay={
        <>
          {buckets.map(({ startedAt: t, coverage, movement }, index) =>
            coverage > 0 && coverage < 1 ? (
              <NightMark
                key={t}
                x={NIGHT_WIDTH * (1 - (index + 0.5) / buckets.length)}
                y={movementY(movement, motion.full, motion.none)}
                size={7}
                color={cyan}
                outline={1.2}
              />
            ) : null,
          )}
          <NightAxis
            height={height}
            start={start}
            end={end}
            ticks={marked.map((part) => ({
              text: formatClock(startedAt + part * (endedAt - startedAt)),
              x: NIGHT_WIDTH * (1 - part),
            }))}
            ticksY={height - 27}
            endsY={height - 27}
            title={sleep.nightSignalsTimeAxis}
          />
        </>
      }
    >
      <SignalsDrawing evidence={evidence} />
    </NightChart>
  );
}
