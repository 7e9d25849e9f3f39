// @vitest-environment jsdom
import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { MemoryStore } from '@/store/memory-store';
import { TestApp } from '@/testing/app';
import type { TestStore } from '@/testing/stores';
import { StoppedItems } from './stopped-items';

test('whoever stopped taking something reads until when they took it', async () => {
  const store: TestStore = new MemoryStore();
  const ownerId = 'owner-1';
  await store.upsertMany('supplement', [
    { id: 'iron', ownerId, name: 'ברזל', active: 0 },
    { id: 'zinc', ownerId, name: 'אבץ', active: 1 },
    { id: 'earlier iron', ownerId, name: 'ברזל', active: 0 },
    { id: 'earlier zinc', ownerId, name: 'אבץ', active: 0 },
    { id: 'never', ownerId, name: 'סידן', active: 0 },
  ]);
  const dose = { ownerId, slot: '08:00', status: 'taken' };
  await store.upsertMany('supplement_log', [
    { ...dose, id: '1', supplementId: 'iron', date: '2021-05-01' },
    { ...dose, id: '2', supplementId: 'iron', date: '2024-03-09' },
    { ...dose, id: '3', supplementId: 'iron', date: '2024-03-10', status: 'skipped' },
    { ...dose, id: '5', supplementId: 'earlier iron', date: '2019-01-01' },
    { ...dose, id: '6', supplementId: 'earlier zinc', date: '2019-01-01' },
    { ...dose, id: '4', supplementId: 'zinc', date: '2024-03-12' },
  ]);
  render(
    <TestApp app={{ store }}>
      <StoppedItems />
    </TestApp>,
  );
  expect(await screen.findByText('נלקח עד 09.03.2024')).toBeTruthy();
  expect(screen.getByText('ברזל')).toBeTruthy();
  expect(screen.queryByText('אבץ')).toBeNull();
  expect(screen.queryByText('סידן')).toBeNull();
});
