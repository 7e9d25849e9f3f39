// @vitest-environment jsdom
import { act, render, screen } from '@testing-library/react';
import userEvent from '@testing-library/user-event';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { he } from '@/i18n/he';
import { MemoryStore } from '@/store/memory-store';
import { callAs } from '@/testing/account';
import { TestApp } from '@/testing/app';
import { OnboardingScreen } from './onboarding-screen';
import { STEPS } from './steps';

const { common, onboarding, privacy, profile } = he;

let respond: (response: Response) => void = () => undefined;
beforeEach(async () => {
  await callAs('owner-1');
  const response = new Promise<Response>((resolve) => {
    respond = resolve;
  });
  vi.stubGlobal('fetch', () => response);
});
afterEach(() => vi.unstubAllGlobals());

const press = (name: string) => userEvent.click(screen.getByRole('button', { name }));

/** Opens onboarding and enters a name, up to the personal details. */
async function begin() {
  render(
    <TestApp app={{ store: new MemoryStore() }}>
      <OnboardingScreen />
    </TestApp>,
  );
  await press(onboarding.start);
  await userEvent.type(screen.getByLabelText(onboarding.namePlaceholder), 'דנה');
  await press(common.next);
}

test('shows a warning for an invalid detail before the next step', async () => {
  await begin();
  const age = screen.getByLabelText(profile.age);
  await userEvent.type(age, '30.5');
  await press(common.next);
  screen.getByText(profile.invalidAge);

  await userEvent.clear(age);
  expect(screen.queryByText(profile.invalidAge)).toBeNull();
  await press(common.next);
  screen.getByText(onboarding.goalTitle);
});

test('advances one step on a double press', async () => {
  await begin();
  const next = screen.getByRole('button', { name: common.next });
  await act(async () => {
    next.click();
    next.click();
  });
  screen.getByText(onboarding.goalTitle);
});

/** Changes the preselected choice about sharing the name, and completes all steps. */
async function answerAll() {
  await begin();
  // `begin` has completed the first two steps.
  for (const _ of STEPS.slice(2, -1)) {
    const share = screen.queryByRole('checkbox', { name: privacy.shareName });
    if (share) await userEvent.click(share);
    await press(common.next);
  }
}

test('can hide a name that was shared from another phone', async () => {
  const changes: unknown[] = [];
  vi.stubGlobal('fetch', async (_: string, { body }: RequestInit) => {
    if (body) changes.push(JSON.parse(String(body)));
    return Response.json({ visibleToGroups: !body });
  });
  await answerAll();
  await screen.findByText(onboarding.permissionsTitle);
  expect(changes).toEqual([{ visibleToGroups: false }]);
});

test('opens the permissions after saving, from any step and also when the server fails', async () => {
  await answerAll();
  while (!screen.queryByText(onboarding.goalTitle)) await press(common.back);
  await userEvent.click(screen.getByRole('radio', { name: profile.goalStrength }));

  respond(Response.json({}, { status: 500 }));

  await screen.findByText(onboarding.permissionsTitle);
  screen.getByText(privacy.shareSaveFailed);
});
