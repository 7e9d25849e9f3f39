// @vitest-environment jsdom
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { formatDuration } from '@/i18n/format';
import { he } from '@/i18n/he';
import { MemoryStore } from '@/store/memory-store';
import { TestApp } from '@/testing/app';
import { ManualActivityScreen } from './manual-activity-screen';
import { parseMinutes } from './parse-minutes';

const { activity } = he;

test.each([
  { text: '1', minutes: 1 },
  { text: '600', minutes: 600 },
  { text: '045', minutes: 45 },
  { text: ' 45 ', minutes: 45 },
  ...['', '0', '601', '1000', '0045', '4.5', '-5', '1e2', '٤٥'].map((text) => ({
    text,
    minutes: null,
  })),
])('parses "$text" as $minutes minutes', ({ text, minutes }) => {
  expect(parseMinutes(text)).toBe(minutes);
});

test('saves an activity once, and keeps the entry when saving fails', async () => {
  const store = new MemoryStore();
  await store.init();
  render(
    <TestApp app={{ store }}>
      <ManualActivityScreen />
    </TestApp>,
  );
  const field = screen.getByLabelText(activity.durationMinutes);
  const save = screen.getByRole('button', { name: activity.addAction });
  fireEvent.click(screen.getByRole('button', { name: activity.swim }));

  fireEvent.change(field, { target: { value: '90' } });
  vi.spyOn(store, 'change').mockRejectedValueOnce(new Error('disk full'));
  // Waits for the save to end, since presses are ignored while it runs.
  await act(async () => fireEvent.click(save));
  expect(await screen.findByText(activity.saveFailed)).toBeTruthy();
  expect(field).toHaveProperty('value', '90');

  fireEvent.click(save);
  fireEvent.click(save);
  expect(await screen.findByText(activity.saved)).toBeTruthy();
  expect(field).toHaveProperty('value', '');
  const entries = await screen.findAllByText((text) => text.startsWith(`${formatDuration(90)} · `));
  expect(entries).toHaveLength(1);

  fireEvent.change(field, { target: { value: '6' } });
  expect(screen.queryByText(activity.saved)).toBeNull();
});
