// @vitest-environment jsdom
import { render, screen } from '@testing-library/react';
import { useState } from 'react';
import { expect, test, vi } from 'vitest';
import { ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { InputRendering } from '@/platform/inputs';
import { TestApp } from '@/testing/app';
import { DayPicker } from './day-picker';

// Without the ending, tests import the browser's `inputs.web.tsx`.
vi.mock('@/platform/inputs', () => import('@/platform/inputs.js'));

const today = '2026-03-03';

function Picker() {
  const [date, setDate] = useState('2026-03-02');
  return <DayPicker date={date} onChoose={setDate} daysWithData={new Set()} />;
}

test('two presses together on "next" lead no further than today', async () => {
  // `act` renders at other times than React alone.
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', false);
  render(
    <TestApp app={{ today }}>
      <InputRendering />
      <Picker />
    </TestApp>,
  );
  const next = screen.getByText(he.sleep.nextNight);
  next.click();
  next.click();
  await vi.waitFor(() => expect(screen.getByText(ltr(today))).toBeDefined());
});
