import { expect, test } from 'vitest';
import type { NightSoundEvent } from '../night-audio';
import { mergeRecordedNightEvents } from './merge-events';

const heard = (
  startT: number,
  endT: number,
  kind: NightSoundEvent['kind'] = 'snore',
  peakDb = -30,
) => ({ kind, startT, endT, peakDb, confidence: 0.7 });

const report = (status: 'complete' | 'partial', ...events: NightSoundEvent[]) => ({
  events,
  acousticRhythmWindows: [],
  status,
  analyzedRanges: [{ startMs: 100, endMs: 200 }],
});

test.each([
  { when: 'all was heard again', live: [heard(50, 60)], again: report('complete'), merged: [] },
  {
    when: 'a part was heard again',
    live: [heard(90, 110), heard(120, 130), heard(190, 210), heard(300, 300)],
    again: report('partial', heard(150, 160)),
    merged: [heard(90, 100), heard(150, 160), heard(200, 210)],
  },
  {
    when: 'the same was heard both times',
    live: [heard(190, 210, 'snore', -20), heard(205, 220, 'noise')],
    again: report('partial', heard(195, 200)),
    merged: [heard(195, 210, 'snore', -20), heard(205, 220, 'noise')],
  },
])('when $when, what was heard live counts for the rest', ({ live, again, merged }) => {
  expect(mergeRecordedNightEvents(live, again)).toEqual(merged);
});
