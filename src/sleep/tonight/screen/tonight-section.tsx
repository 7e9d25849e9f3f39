import { fill } from '@/i18n/fill';
import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import type { Readiness } from '@/sleep/screen/use-readiness';
import { Banner, Stack, Txt } from '@/ui';
import { GoodNightCard } from './good-night-card';
import { MotionNotice } from './motion-notice';
import { RunningNightView } from './running-night';

/** The night that comes, or the one that is being slept. */
export function TonightSection({ readiness }: { readiness: Readiness }) {
  const { tonight } = useApp();
  const { sleep } = he;
  const { night, missingMinutes, trouble } = tonight;
  const { motion, mayRecord } = readiness;
  return (
    <Stack>
      {night ? (
        <RunningNightView night={night} mayRecord={mayRecord} />
      ) : (
        <GoodNightCard readiness={readiness} />
      )}
      {/* Whoever pressed in vain was told already. */}
      {trouble === 'not-measured' ? null : <MotionNotice motion={motion} />}
      {missingMinutes > 0 ? (
        <Txt variant="caption" tone="muted">
          {fill(sleep.missingMinutes, { minutes: formatNumber(missingMinutes) })}
        </Txt>
      ) : null}
      <Banner title={sleep.placementTitle} body={sleep.placementBody} />
    </Stack>
  );
}
