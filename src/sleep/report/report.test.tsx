// @vitest-environment jsdom
import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { he } from '@/i18n/he';
import type { NightKind } from '@/testing/night-plans';
import { sampleNights } from '@/testing/sample-nights';
import { ThemeProvider } from '@/ui';
import { ReportShown } from '../gallery/report-shown';

const { sleep } = he;
const nights = sampleNights({ ownerId: 'dana', today: '2026-03-03', timeZone: 'Asia/Jerusalem' });

function show(kind: NightKind) {
  const night = nights.find((lived) => lived.kind === kind);
  if (!night) throw new Error(`There is no night of the kind ${kind}`);
  const { container } = render(
    <ThemeProvider preference="light">
      <ReportShown {...night} cycle={null} />
    </ThemeProvider>,
  );
  return (container.textContent ?? '').replace(/[\u2066\u2069]/g, '');
}

test.each(nights)('a night of the kind $kind can be drawn', ({ kind }) => {
  expect(show(kind)).not.toMatch(/NaN|undefined|Infinity|\{/);
});

// Breathing is not measured either, in the same words.
const GAP_IN_LEGEND = sleep.nightCurveLegend + sleep.gapLabel;
const tile = (label: string, value: string) => `${label}${value}`;

test.each<{ kind: NightKind; says: string[]; silent: string[] }>([
  {
    kind: 'full',
    says: [
      sleep.reportEstimateAvailable,
      `${sleep.reportSleepDuration}7:25`,
      '18 דקות עד הירדמות משוערת · יקיצה משוערת אחת',
      tile(sleep.fellAsleep, '23:28'),
      tile(sleep.nightSignalsRecordedMinutes, '475.0דקות'),
      '1.0 דקות נרשמו גם תנועה וגם אירוע קול',
      tile(sleep.nightRestAudioSupported, '82.0דקות'),
      '417.0 דקות נמדדו ללא תנועה בולטת. ב-16.0 מהן',
    ],
    silent: [sleep.nightTimeUnknown, GAP_IN_LEGEND, sleep.nightAudioAnalysisPartialNote],
  },
  {
    kind: 'onTheTable',
    says: [
      sleep.reportTrackingOnly,
      `${sleep.trackingDuration}7:30`,
      tile(sleep.fellAsleep, sleep.nightTimeUnknown),
      `${sleep.nightRestEstimateDuration}: 6:50`,
      sleep.nightRestEstimateTrackingEnd,
    ],
    silent: ['עד הירדמות משוערת', sleep.nightCurveNote],
  },
  { kind: 'briefGap', says: [GAP_IN_LEGEND], silent: [sleep.nightSnoreMarker] },
  {
    kind: 'lengthUnknown',
    says: [
      tile(sleep.nightSignalsRecordedMinutes, sleep.nightSignalsUnknown),
      tile(sleep.nightSignalsSnoreDuration, sleep.nightSignalsUnmarked),
      sleep.nightSignalsUnknownDuration,
    ],
    silent: [sleep.nightSignalsRecordingLegend],
  },
  {
    kind: 'inPieces',
    says: [
      tile(sleep.nightSignalsRecordedMinutes, 'לפחות 288.0דקות'),
      sleep.nightAudioAnalysisPartialNote,
    ],
    silent: [],
  },
  {
    kind: 'onlyHeard',
    says: [
      tile(sleep.nightSignalsMovementMinutes, sleep.nightSignalsUnavailable),
      sleep.nightSignalsNoMotion,
    ],
    silent: [sleep.reportYourNight, sleep.nightRestTitle],
  },
  {
    kind: 'nothing',
    says: [sleep.nightSignalsNoTimeline, sleep.nightAcousticRhythmUnavailable],
    silent: [sleep.nightSignalsCaution],
  },
])('a night of the kind $kind says what is known of it', ({ kind, says, silent }) => {
  const text = show(kind);

  expect(says.filter((words) => !text.includes(words))).toEqual([]);
  expect(silent.filter((words) => text.includes(words))).toEqual([]);
});

test('the charts are labelled with the times and the contents of the night', () => {
  show('full');

  const [stages, signals] = screen
    .getAllByRole('img')
    .map((chart) => chart.getAttribute('aria-label')?.replace(/[\u2066\u2069]/g, ''));
  expect(stages).toContain('23:10–07:05 · הירדמות משוערת: 23:28 · מחזורי השינה: 6');
  expect(signals).toContain('מ-23:10 עד 07:05');
});
