// @vitest-environment jsdom
import { fireEvent, render, screen } from '@testing-library/react';
import { useState } from 'react';
import { expect, test } from 'vitest';
import { he } from '@/i18n/he';
import { TestApp } from '@/testing/app';
import { sampleNights } from '@/testing/sample-nights';
import type { HistoryPeriod } from './history-summary';
import { SleepHistorySection } from './sleep-history-section';
import type { SleepMonthData } from './use-sleep-history';

const { sleep } = he;
const owner = { ownerId: 'owner-1', today: '2026-03-03', timeZone: 'Asia/Jerusalem' };
const lived = sampleNights(owner);
const month: SleepMonthData = {
  ...owner,
  nights: lived.flatMap(({ night }) => night ?? []),
  historicalSounds: lived.flatMap(({ sounds }) => sounds),
  audioDates: lived.flatMap(({ date, sounds }) => (sounds.length > 0 ? [date] : [])),
};

function Page({ month }: { month: SleepMonthData | null }) {
  const [period, choose] = useState<HistoryPeriod>(7);
  return <SleepHistorySection month={month} period={period} onPeriod={choose} />;
}

const show = (month: SleepMonthData | null) =>
  render(
    <TestApp>
      <Page month={month} />
    </TestApp>,
  );

const chart = (title: string) =>
  screen.getByRole('figure', { name: new RegExp(`^${title}`) }).getAttribute('aria-label');

test('shows the figures of a month in place of those of a week, when it is chosen', async () => {
  show(month);
  await screen.findByText(sleep.trendTitle);
  expect(chart(sleep.trendTitle)).toContain('ג׳ 7.4 שעות, ב׳ 7.2 שעות');

  fireEvent.click(screen.getByText(sleep.historyMonth));

  expect(screen.getByText(sleep.historyPreparing)).toBeTruthy();
  expect(screen.queryByRole('figure')).toBeNull();
  await screen.findByText(sleep.trendMonthTitle);
  expect(screen.queryByText(sleep.historyPreparing)).toBeNull();
  expect(chart(sleep.trendMonthTitle)).toContain('שבוע 1 ');
  expect(screen.queryByText(sleep.trendTitle)).toBeNull();
});

test.each([
  {
    when: 'no night was measured',
    nights: [],
    says: [sleep.noNightTitle, sleep.historyRecordedCount],
    silent: [sleep.historyNoEstimate, sleep.historyAverageSleep],
  },
  {
    when: 'no night has a sleep estimate',
    nights: month.nights.filter(({ asleepMinutes }) => asleepMinutes === 0),
    says: [sleep.historyNoEstimate, sleep.historyTrackingTrendTitle],
    silent: [sleep.trendTitle, sleep.noNightTitle],
  },
])('when $when, no average of sleep is shown', async ({ nights, says, silent }) => {
  show({ ...month, nights, historicalSounds: [], audioDates: [] });

  for (const text of says) expect(await screen.findByText(text)).toBeTruthy();
  for (const text of silent) expect(screen.queryByText(text)).toBeNull();
});
