// @vitest-environment jsdom
import { render, screen } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { expect, test, vi } from 'vitest';
import {
  Avatar,
  BarChart,
  Button,
  ChartFrame,
  ListRow,
  ProgressBar,
  ProgressRing,
  StateView,
  StatTile,
  ThemeProvider,
  Txt,
} from '.';

const wrapper = ({ children }: PropsWithChildren) => (
  <ThemeProvider preference="light">{children}</ThemeProvider>
);

test('titles are headings, large button labels are not', () => {
  render(
    <>
      <Txt variant="h2">הלילה שלך</Txt>
      <Txt variant="body">7 שעות</Txt>
      <Button size="lg" label="המשך" />
    </>,
    { wrapper },
  );
  // Exactly one heading at level 2 and one at any level: neither the body text nor the large label
  // of the button may count as a heading.
  expect(screen.getAllByRole('heading', { level: 2 })).toHaveLength(1);
  expect(screen.getAllByRole('heading')).toHaveLength(1);
});

// Covers rounding, 0.456 to 46, and values beyond both ends. For null the number must be absent,
// not 0, with a text in its place.
test.each([
  { ratio: 0.456, now: '46', text: null },
  { ratio: 1.4, now: '100', text: null },
  { ratio: -0.2, now: '0', text: null },
  { ratio: null, now: null, text: 'אין נתונים' },
])('a progress of $ratio has the accessible value $now', ({ ratio, now, text }) => {
  render(
    <>
      <ProgressBar ratio={ratio} />
      <ProgressRing ratio={ratio} />
    </>,
    { wrapper },
  );
  // The bar and the ring go through the same expectations, so they cannot drift apart in what they
  // announce.
  for (const progress of screen.getAllByRole('progressbar')) {
    expect(progress.getAttribute('aria-valuenow')).toBe(now);
    expect(progress.getAttribute('aria-valuetext')).toBe(text);
  }
});

test('a chart without data is replaced by a text', () => {
  const frame = {
    title: 'צעדים',
    unit: 'צעדים',
    period: 'השבוע',
    accessibleSummary: 'ממוצע 7,416',
  };
  // The label of the single bar shows whether the chart is rendered.
  const chart = <BarChart data={[{ key: '1', label: 'א׳', value: 3 }]} />;
  const { rerender } = render(
    <ChartFrame {...frame} hasData>
      {chart}
    </ChartFrame>,
    { wrapper },
  );
  // The accessible label joins the title and the summary.
  expect(screen.getByLabelText('צעדים. ממוצע 7,416')).toBeDefined();
  expect(screen.getByText('א׳')).toBeDefined();

  // The frame still receives the chart here, so it must leave it out by itself when there is no
  // data.
  rerender(
    <ChartFrame {...frame} hasData={false}>
      {chart}
    </ChartFrame>,
  );
  expect(screen.getByText('אין נתונים בתקופה הזאת')).toBeDefined();
  expect(screen.queryByText('א׳')).toBeNull();
});

// Numbers are rounded and grouped, while strings stay untouched. The handler is needed because the
// accessible name belongs to the button.
test.each([
  { value: 1234.6, shown: '1,235' },
  { value: '7:40', shown: '7:40' },
  { value: null, shown: '—' },
])('a tile shows $value as $shown', ({ value, shown }) => {
  render(<StatTile label="היום" value={value} onPress={vi.fn()} />, { wrapper });
  expect(screen.getByRole('button', { name: `היום, ${shown}` })).toBeDefined();
  // Searches visible text only, so the value must also be displayed and not just be part of the
  // button's name.
  expect(screen.getByText(shown)).toBeDefined();
});

// The initials come from the first two words, even if there are three, and extra spaces do not
// count. The emoji must stay whole although it takes two UTF-16 units; cutting by string index
// would split it.
test.each([
  { name: '  אורי   בן דוד', initials: 'אב' },
  { name: 'נועה', initials: 'נ' },
  { name: '🌱 גינה', initials: '🌱ג' },
])('"$name" is shortened to $initials', ({ name, initials }) => {
  render(<Avatar name={name} />, { wrapper });
  expect(screen.getByText(initials)).toBeDefined();
});

test('a StateView hides actions without a handler', () => {
  render(
    <StateView
      state="error"
      title="היומן לא נטען"
      actionLabel="ניסיון חוזר"
      onAction={vi.fn()}
      secondaryLabel="חזרה"
    />,
    { wrapper },
  );
  // Comparing the whole list also proves that the second action, which has a label but no handler,
  // has no button.
  expect(screen.getAllByRole('button').map((button) => button.textContent)).toEqual([
    'ניסיון חוזר',
  ]);
});

test('the chevron of a row is isolated, so that Hebrew text does not mirror it', () => {
  render(<ListRow title="השינה שלי" onPress={vi.fn()} />, { wrapper });
  // U+2066 and U+2069 open and close a left-to-right isolate. They are invisible, so the expected
  // text spells them out as escapes.
  expect(screen.getByText('\u2066‹\u2069')).toBeDefined();
});
