import { useEffect, useState } from 'react';
import { cycleCount, type Motion, wrapPhase } from './motion';

const frameMs = 1000 / 24;

/** How far the loop has come, in cycles. It begins again whenever it starts to run. */
export function useMotionPhase(motion: Motion, running: boolean): number {
  const [phase, setPhase] = useState(0);
  const { loopMs } = motion;
  const cycles = cycleCount(motion);

  useEffect(() => {
    if (!running) return;
    const start = Date.now();
    let timer: ReturnType<typeof setTimeout>;
    const tick = () => {
      // Measured from the start each time, so that late timers never add up.
      setPhase(wrapPhase((Date.now() - start) / loopMs, cycles));
      timer = setTimeout(tick, frameMs);
    };
    tick();
    return () => {
      clearTimeout(timer);
      setPhase(0);
    };
  }, [running, loopMs, cycles]);

  return phase;
}
