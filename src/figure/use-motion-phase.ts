import { useEffect, useState } from 'react';
import { cycleCount, type Motion, wrapPhase } from './motion';

const FRAME_MS = 1000 / 24;

/** The motion's progress in cycles, 24 times a second. Restarts at 0 when `running` turns on. */
export function useMotionPhase(motion: Motion, running: boolean): number {
  const [phase, setPhase] = useState(0);
  const { loopMs } = motion;
  const cycles = cycleCount(motion);

  useEffect(() => {
    if (!running) return;
    const start = Date.now();
    let timer: ReturnType<typeof setTimeout>;
    const tick = () => {
      // Computed from the start time, so that the delays of timers don't add up.
      setPhase(wrapPhase((Date.now() - start) / loopMs, cycles));
      timer = setTimeout(tick, FRAME_MS);
    };
    tick();
    return () => {
      clearTimeout(timer);
      setPhase(0);
    };
  }, [running, loopMs, cycles]);

  return phase;
}
