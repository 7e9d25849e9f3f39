// @vitest-environment jsdom
import { render, screen } from '@testing-library/react';
import { expect, test } from 'vitest';
import { createMealDraft } from '@/store/meals';
import { MemoryStore } from '@/store/memory-store';
import { TestApp, testApp } from '@/testing/app';
import { MealRow } from './meal-row';

test.each([
  { day: 'today', date: testApp().today, time: /\d\d:\d\d/ },
  { day: 'an earlier day', date: '2026-03-01', time: /^[^:]*$/ },
])(
  'a meal that is logged now for $day shows the time only if it is known',
  async ({ date, time }) => {
    const meal = { ownerId: 'owner-1', date, slot: 'breakfast', photoUri: null } as const;
    const written = await createMealDraft(new MemoryStore(), meal);
    render(<MealRow meal={{ meal: written, items: [] }} />, { wrapper: TestApp });
    expect(screen.getByRole('button').getAttribute('aria-label')).toMatch(time);
  },
);
