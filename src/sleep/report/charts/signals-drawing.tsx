import { Line, Rect } from 'react-native-svg';
import type { EvidenceBucket } from '../evidence/evidence-buckets';
import type { NightEvidence } from '../evidence/night-evidence';
import { nightMotionCurvePaths } from './motion-curve';
import { nightColors } from './night-colors';
import { NightCurves } from './night-curves';
import { NIGHT_WIDTH } from './night-units';
import { GUIDES, LANES, LANES_END, QUARTERS } from './signals-lanes';

const { cyan, violet, amber, muted, guide, plot } = nightColors;

/** The bars for the sounds and the recording in one bucket. A larger share is more opaque. */
function soundBars(bucket: EvidenceBucket) {
  const { startedAt, endedAt, snoreSeconds, otherSoundSeconds, recordingFraction } = bucket;
  const seconds = Math.max(1, (endedAt - startedAt) / 1000);
  const [snored, other, recorded] = [
    snoreSeconds / seconds,
    otherSoundSeconds / seconds,
    recordingFraction ?? 0,
  ];
  return [
    { ...LANES.snore, share: snored, opacity: 0.48 + Math.min(0.52, 1.8 * snored), fill: amber },
    { ...LANES.otherSound, share: other, opacity: 0.4 + Math.min(0.55, 1.8 * other), fill: violet },
    { ...LANES.recording, share: recorded, opacity: 0.25 + 0.7 * recorded, fill: cyan },
  ].filter(({ share }) => share > 0);
}

/** The SVG part of the signals chart, which is stretched to the available width. */
export function SignalsDrawing({ evidence }: { evidence: NightEvidence }) {
  const { buckets, restEstimate, startedAt, endedAt } = evidence;
  const { motion } = LANES;
  const lane = { y: motion.top, height: motion.height };
  const slot = NIGHT_WIDTH / buckets.length;
  const widthOf = (ms: number) => (ms / (endedAt - startedAt)) * NIGHT_WIDTH;
  const guides = { stroke: guide, strokeWidth: 0.8, strokeDasharray: '2 5' };
  return (
    <>
      <Rect {...lane} width={NIGHT_WIDTH} rx={8} fill={plot} />
      {restEstimate ? (
        <Rect
          {...lane}
          x={NIGHT_WIDTH - widthOf(restEstimate.endedAt - startedAt)}
          width={widthOf(restEstimate.endedAt - restEstimate.startedAt)}
          rx={5}
          fill={cyan}
          fillOpacity={0.09}
        />
      ) : null}
      {GUIDES.map((y) => (
        <Line key={y} x1={0} x2={NIGHT_WIDTH} y1={y} y2={y} {...guides} />
      ))}
      {QUARTERS.map((part) => {
        const x = NIGHT_WIDTH * (1 - part);
        return <Line key={part} x1={x} x2={x} y1={lane.y} y2={LANES_END} {...guides} />;
      })}
      {buckets.map((bucket, index) => {
        const place = {
          x: NIGHT_WIDTH - (index + 1) * slot + 1,
          width: Math.max(1, slot - 2),
        };
        return [
          bucket.coverage < 1 ? (
            <Rect
              key={bucket.startedAt}
              {...place}
              y={lane.y + 2}
              height={lane.height - 4}
              fill={muted}
              fillOpacity={0.045}
              stroke={guide}
              strokeWidth={0.7}
              strokeDasharray="2 4"
            />
          ) : null,
          ...soundBars(bucket).map(({ top, height, fill, opacity }) => (
            <Rect
              key={`${bucket.startedAt} ${top}`}
              {...place}
              y={top}
              height={height}
              rx={3}
              fill={fill}
              opacity={opacity}
            />
          )),
        ];
      })}
      <NightCurves
        curves={nightMotionCurvePaths(buckets, NIGHT_WIDTH, motion.full, motion.none)}
        area={{ top: motion.full, bottom: motion.none, from: 0.23, to: 0.03 }}
        width={3}
        glow={{ width: 9, opacity: 0.15 }}
      />
    </>
  );
}
