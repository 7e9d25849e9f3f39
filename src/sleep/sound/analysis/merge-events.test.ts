/*
 * Checks how live sounds give way to those found in the recording, with small numbers as times
 * around one analyzed range from 100 to 200.
 */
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

// A live sound from 90 to 110 keeps only 90 to 100, and one without length is dropped. In the last
// case 200 to 210 is left and touches the recorded 195 to 200, so both join with the higher peak;
// noise overlaps but merges apart.
test.each([
  {
    when: 'the whole recording was analyzed',
    live: [heard(50, 60)],
    recorded: report('complete'),
    merged: [],
  },
  {
    when: 'a part was analyzed',
    live: [heard(90, 110), heard(120, 130), heard(190, 210), heard(300, 300)],
    recorded: report('partial', heard(150, 160)),
    merged: [heard(90, 100), heard(150, 160), heard(200, 210)],
  },
  {
    when: 'both contain the same sound',
    live: [heard(190, 210, 'snore', -20), heard(205, 220, 'noise')],
    recorded: report('partial', heard(195, 200)),
    merged: [heard(195, 210, 'snore', -20), heard(205, 220, 'noise')],
  },
])('keeps live events outside the analyzed range when $when', ({ live, recorded, merged }) => {
  expect(mergeRecordedNightEvents(live, recorded)).toEqual(merged);
});
