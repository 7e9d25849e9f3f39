import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import type { Readiness } from '@/sleep/screen/use-readiness';
import { Banner, Stack } from '@/ui';
import { GoodNightCard } from './good-night-card';
import { MotionNotice } from './motion-notice';
import { RunningNightView } from './running-night';

/** The active night, or the card that starts one. */
export function TonightSection({ readiness }: { readiness: Readiness }) {
  const { tonight } = useApp();
  const { sleep } = he;
  const { night } = tonight;
  const { motion, mayRecord } = readiness;
  return (
    <Stack>
      <MotionNotice motion={motion} />
      {night ? (
        <RunningNightView night={night} mayRecord={mayRecord} />
      ) : (
        <GoodNightCard readiness={readiness} />
      )}
      <Banner title={sleep.placementTitle} body={sleep.placementBody} />
    </Stack>
  );
}
