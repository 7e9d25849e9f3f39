// @vitest-environment jsdom
import { act, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { MemoryStore } from '@/store/memory-store';
import { TestApp } from '@/testing/app';
import { ManualActivityScreen } from './manual-activity-screen';
import { parseMinutes } from './parse-minutes';

test.each([
  { text: '1', minutes: 1 },
  { text: '600', minutes: 600 },
  { text: '045', minutes: 45 },
  { text: ' 45 ', minutes: 45 },
  ...['', '0', '601', '1000', '0045', '4.5', '-5', '1e2', '٤٥'].map((text) => ({
    text,
    minutes: null,
  })),
])('"$text" is $minutes minutes', ({ text, minutes }) => {
  expect(parseMinutes(text)).toBe(minutes);
});

test('a swim is written down once, and kept for another try when it was not', async () => {
  const store = new MemoryStore();
  await store.init();
  render(
    <TestApp app={{ store }}>
      <ManualActivityScreen />
    </TestApp>,
  );
  const field = screen.getByLabelText('משך בדקות');
  const save = screen.getByRole('button', { name: 'שמירת הפעילות' });
  fireEvent.click(screen.getByRole('button', { name: 'שחייה' }));

  fireEvent.change(field, { target: { value: '90' } });
  vi.spyOn(store, 'change').mockRejectedValueOnce(new Error('disk full'));
  // The next press counts once this one has ended.
  await act(async () => fireEvent.click(save));
  expect(await screen.findByText('לא הצלחנו לשמור את הפעילות. אפשר לנסות שוב.')).toBeTruthy();
  expect(field).toHaveProperty('value', '90');

  fireEvent.click(save);
  fireEvent.click(save);
  expect(await screen.findByText('הפעילות נשמרה')).toBeTruthy();
  expect(field).toHaveProperty('value', '');
  expect(await screen.findAllByText(/^1 ש׳ 30 דק׳ · /)).toHaveLength(1);

  fireEvent.change(field, { target: { value: '6' } });
  expect(screen.queryByText('הפעילות נשמרה')).toBeNull();
});
