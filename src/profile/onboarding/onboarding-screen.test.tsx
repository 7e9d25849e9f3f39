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

let answerServer: (answer: Response) => void = () => undefined;
beforeEach(async () => {
  await callAs('owner-1');
  const answer = new Promise<Response>((resolve) => {
    answerServer = resolve;
  });
  vi.stubGlobal('fetch', () => answer);
});
afterEach(() => vi.unstubAllGlobals());

const press = (name: string) => userEvent.click(screen.getByRole('button', { name }));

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

test('a detail that cannot be right is pointed out before the next step', async () => {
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

test('two presses before the next step is drawn lead one step on', async () => {
  await begin();
  const next = screen.getByRole('button', { name: common.next });
  await act(async () => {
    next.click();
    next.click();
  });
  screen.getByText(onboarding.goalTitle);
});

/** Chooses otherwise than was prepared whether friends see the name, and goes on to the end. */
async function answerAll() {
  await begin();
  // From the details, before which come the welcome and the name, to the last question.
  for (const _ of STEPS.slice(2, -1)) {
    const share = screen.queryByRole('checkbox', { name: privacy.shareName });
    if (share) await userEvent.click(share);
    await press(common.next);
  }
}

test('whose name friends see from another phone can hide it here', async () => {
  const changes: unknown[] = [];
  vi.stubGlobal('fetch', async (_: string, { body }: RequestInit) => {
    if (body) changes.push(JSON.parse(String(body)));
    return Response.json({ visibleToGroups: !body });
  });
  await answerAll();
  await screen.findByText(onboarding.permissionsTitle);
  expect(changes).toEqual([{ visibleToGroups: false }]);
});

/** Goes back to the goal while the server still has to answer. */
async function saveAndGoBack() {
  await answerAll();
  while (!screen.queryByText(onboarding.goalTitle)) await press(common.back);
}

test('a save leads on from wherever the person went meanwhile, also when the server fails', async () => {
  await saveAndGoBack();

  answerServer(Response.json({}, { status: 500 }));

  await screen.findByText(onboarding.permissionsTitle);
  screen.getByText(onboarding.shareSentLater);
});

test('nobody is led away from an answer that was changed while the others were saved', async () => {
  await saveAndGoBack();
  await userEvent.click(screen.getByRole('radio', { name: profile.goalStrength }));

  answerServer(Response.json({}, { status: 500 }));

  await screen.findByText(onboarding.shareSentLater);
  screen.getByText(onboarding.goalTitle);
});
