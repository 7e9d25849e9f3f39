// @vitest-environment jsdom
import { cleanup, fireEvent, render, screen } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { he } from '@/i18n/he';
import { system } from '@/platform/system';
import { ANALYTES } from '@/store/analytes';
import { MemoryStore } from '@/store/memory-store';
import { withWorkoutOwnerLock } from '@/store/owner-lock';
import { TestApp } from '@/testing/app';
import type { TestRow, TestStore } from '@/testing/stores';
import { LabTrendsScreen } from './trends-screen';

const { common, labs, uiJournal } = he;
const ownerId = 'owner-1';

async function show(results: TestRow<'lab_result'>[]) {
  const store: TestStore = new MemoryStore();
  const known = { ownerId, analyteId: 'glucose', reviewStatus: 'confirmed', labName: 'א' };
  await store.upsertMany(
    'lab_result',
    results.map((result, index) => ({
      ...known,
      id: String(index),
      sampledAt: `2026-0${index + 1}-01`,
      originalUnit: 'mg/dL',
      ...result,
    })),
  );
  render(
    <TestApp app={{ store }}>
      <LabTrendsScreen />
    </TestApp>,
  );
  await screen.findByText(labs.noMedicalAdvice);
  return store;
}

const CAUTIONS = {
  [uiJournal.singlePoint]: 'single',
  [labs.unitChanged]: 'unit',
  [labs.labChanged]: 'lab',
  [labs.signNote]: 'sign',
  [labs.notComparable]: 'not comparable',
  [uiJournal.disconnectedLine]: 'broken line',
};

test.each<{ when: string; results: TestRow<'lab_result'>[]; says: string[]; change?: string }>([
  { when: 'there is one value', results: [{ originalValue: 95 }], says: ['single'] },
  {
    when: 'one value was converted',
    results: [
      { originalValue: 5.6, originalUnit: 'mmol/L', normalizedValue: 101, normalizedUnit: 'mg/dL' },
      { originalValue: 95 },
    ],
    says: [],
    change: '\u22126 mg/dL',
  },
  {
    when: 'the last unit cannot be converted',
    results: [{ originalValue: 95 }, { originalValue: 9, originalUnit: 'g/L' }],
    says: ['unit', 'not comparable', 'broken line'],
  },
  {
    when: 'the last has a sign and comes from another laboratory',
    results: [{ originalValue: 95 }, { originalValue: 20, sign: '<', labName: 'ב' }],
    says: ['lab', 'sign', 'not comparable', 'broken line'],
  },
])('when $when, the notes are $says', async ({ results, says, change }) => {
  await show(results);
  const said = Object.entries(CAUTIONS).filter(([text]) => screen.queryByText(text));
  expect(said.map(([, name]) => name)).toEqual(says);
  const changes = screen.queryByText(new RegExp(uiJournal.changeBetween));
  expect(changes?.textContent?.replace(/[\u2066\u2069]/g, '').split('): ')[1]).toBe(change);
});

test('deleting the only value of a report deletes the report', async () => {
  const store = await show([{ originalValue: 950, documentId: 'typed' }]);
  const values = await store.all('lab_result');
  const typed = { id: 'typed', ownerId, uploadedAt: '2026-01-02', status: 'confirmed' };
  await store.upsert('lab_document', typed);
  vi.spyOn(system, 'ask').mockResolvedValue('delete');
  const announce = vi.spyOn(system, 'announce');
  fireEvent.click(screen.getByRole('button', { name: common.edit }));
  fireEvent.click(
    screen.getByRole('button', {
      name: new RegExp(`^${common.delete}: ${ANALYTES.glucose.nameHe}`),
    }),
  );
  await screen.findByText(labs.emptyTitle);
  expect(await store.count('lab_result', {})).toBe(0);
  expect(await store.count('lab_document', {})).toBe(0);
  expect(announce).toHaveBeenCalledWith(expect.stringMatching(`^${common.deleted}: `));

  // Entered again, correctly.
  await withWorkoutOwnerLock(store, ownerId, (store) => store.upsertMany('lab_result', values));
  expect(await screen.findByText(uiJournal.singlePoint)).toBeTruthy();
});

test('a report uploaded after midnight has the new local date', async () => {
  const store = await show([{ originalValue: 90 }]);
  const uploadedAt = '2026-01-02T22:30:00.000Z';
  await store.upsert('lab_document', { id: 'late', ownerId, uploadedAt, status: 'attached' });
  cleanup();
  render(
    <TestApp app={{ store }}>
      <LabTrendsScreen />
    </TestApp>,
  );
  await screen.findByText('03.01.2026');
});
