import type { DateKey } from '@/store/days';
import { resumeNightAudio } from '../sound/night-recording';
import { createMotionWatch } from './motion-watch';
import { captureNightEnd } from './night-end';
import { cancelNight } from './record/finish-night';
import type { RunningNight, Tonight } from './tonight';
import type { NightPorts, TonightControl } from './tonight-state';

/** All that the phone notices of a night: how it is moved, and what it hears. */
export function createMeasuring({ store }: NightPorts, { known, update }: TonightControl) {
  const motion = createMotionWatch(store);

  async function record(night: RunningNight): Promise<Tonight['recording']> {
    const endEarly = () => {
      if (known().night?.startedAt === night.startedAt) update({ recording: 'ended-early' });
    };
    const answer = await resumeNightAudio(store, night, endEarly).catch(() => 'unavailable');
    if (answer === 'no-night') return null;
    return answer === 'started' ? 'runs' : 'refused';
  }

  /** Stops everything; what was measured last is in the record then. */
  function capture(night: RunningNight): Promise<void> {
    const written = motion.leave();
    return captureNightEnd(store, night, async () => {
      await written;
      return motion.stopAndRead(night);
    });
  }

  return {
    ...motion,
    record,
    capture,

    /** The answer is the day of a night that was stored before it could be taken back. */
    async discard(night: RunningNight): Promise<DateKey | null> {
      await capture(night).catch(() => undefined);
      const date = await cancelNight(store, night);
      void motion.forget(night);
      return date;
    },
  };
}
