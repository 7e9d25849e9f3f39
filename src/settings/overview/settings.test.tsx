// @vitest-environment jsdom
import { act, fireEvent, render, screen, waitFor } from '@testing-library/react';
import { expect, test, vi } from 'vitest';
import { setAiConsent } from '@/ai/ai-consent';
import { DemoAiProvider } from '@/ai/demo-ai-provider';
import { ApiError } from '@/api/api-error';
import { he } from '@/i18n/he';
import { secrets } from '@/platform/secrets';
import type { AppContextValue } from '@/screen/use-app';
import { syncSleepAlarmNotifications } from '@/sleep/alarm/alarm-schedule';
import { MemoryStore } from '@/store/memory-store';
import { DEFAULT_CONTAINERS, DEFAULT_SETTINGS } from '@/store/settings';
import { TestApp } from '@/testing/app';
import { phone } from '@/testing/phone';
import type { Deletion } from '../deletion/types';
import { SettingsScreen } from './settings-screen';

const deletion = vi.hoisted(() => ({
  deleteLocalOwnerData: vi.fn<Deletion['deleteLocalOwnerData']>(),
  deleteAccountFlow: vi.fn<Deletion['deleteAccountFlow']>(),
  keepAccount: vi.fn<Deletion['keepAccount']>(),
}));
vi.mock('../deletion', () => ({ deletion }));
vi.mock('@/sleep/alarm/alarm-schedule', () => ({ syncSleepAlarmNotifications: vi.fn() }));

const { common, productAccess, settings, uxRefresh } = he;
const signOut = vi.fn(async () => undefined);
/** Opens one section of the settings screen. */
function open(section: string, app: Partial<AppContextValue> = {}) {
  const store = new MemoryStore();
  render(
    <TestApp app={{ store, ai: new DemoAiProvider(), ...app }} session={{ signOut }}>
      <SettingsScreen />
    </TestApp>,
  );
  fireEvent.click(screen.getByLabelText(section));
}
const press = (text: string) => fireEvent.click(screen.getByText(text));

test('asks before signing out, and signs out even if the days could not be sent', async () => {
  const syncProgress = vi.fn(async () => false);
  const progressSync = { sent: 0, skipped: 0, remaining: 14, error: new ApiError('offline') };
  const beginDeletion = vi.fn(() => () => undefined);
  const endGroupSharing = vi.fn(async () => undefined);
  const app = { syncProgress, progressSync, beginDeletion, endGroupSharing };
  open(uxRefresh.settingsDataTitle, app);
  press(settings.signOut);
  screen.getByText(`${settings.signOutPendingBody} (14)`, { exact: false });
  fireEvent.click(screen.getByLabelText(uxRefresh.settingsDataTitle));
  press(common.cancel);
  expect(signOut).not.toHaveBeenCalled();

  press(settings.signOut);
  press(settings.syncFirst);
  await waitFor(() => expect(signOut).toHaveBeenCalledOnce());
  expect(syncProgress).toHaveBeenCalledWith({ force: true });
  expect(syncSleepAlarmNotifications).toHaveBeenCalledExactlyOnceWith([]);
  expect(endGroupSharing).toHaveBeenCalledBefore(beginDeletion);
  expect(beginDeletion).toHaveBeenCalledBefore(signOut);
  expect(deletion.keepAccount).toHaveBeenCalledExactlyOnceWith('owner-1');
});

test('offers no "cancel" once the sign-out has begun', async () => {
  const leaving = Promise.withResolvers<undefined>();
  signOut.mockReturnValueOnce(leaving.promise);
  open(uxRefresh.settingsDataTitle);
  press(settings.signOut);
  press(settings.signOutNow);
  expect(screen.queryByText(common.cancel)).toBeNull();
  expect(screen.queryByRole('button', { name: settings.signOut })).toBeNull();

  leaving.resolve(undefined);
  await screen.findByRole('button', { name: settings.signOut });
});

test('says when a part of the local data could not be deleted', async () => {
  open(uxRefresh.settingsDataTitle);
  deletion.deleteLocalOwnerData.mockRejectedValueOnce(new Error('a file stayed'));
  press(settings.deleteLocalData);
  press(common.delete);
  await screen.findByText(settings.deleteLocalDataPartly);

  // The button may still show the busy indicator for a moment.
  fireEvent.click(await screen.findByText(settings.deleteLocalData));
  press(common.delete);
  await screen.findByText(settings.deleteLocalDataDone);
});

test.each([
  { result: 'server-error', says: productAccess.deleteAccountFailed },
  { result: 'local-error', says: productAccess.localDeleteFailed },
] as const)('shows the outcome "$result" of deleting the account', async ({ result, says }) => {
  open(uxRefresh.settingsDataTitle);
  deletion.deleteAccountFlow.mockResolvedValueOnce(result);
  press(productAccess.deleteAccount);
  expect(deletion.deleteAccountFlow).not.toHaveBeenCalled();
  press(productAccess.deleteAccount);
  await screen.findByText(says);

  // The question is still open; cancelling it keeps the outcome.
  press(common.cancel);
  expect(screen.queryByText(productAccess.deleteAccountConfirm)).toBeNull();
  screen.getByText(says);
});

test('replaces the first cup by another size, and restores the other containers', async () => {
  const updateSettings = vi.fn(async () => undefined);
  const containers = [...DEFAULT_CONTAINERS, ...DEFAULT_CONTAINERS];
  open(uxRefresh.settingsDailyTitle, {
    settings: { ...DEFAULT_SETTINGS, containers },
    updateSettings,
  });
  press(`300 ${common.ml}`);
  const [cup, ...others] = DEFAULT_CONTAINERS;
  expect(updateSettings).toHaveBeenCalledWith({
    containers: [{ ...cup, volumeMl: 300 }, ...others],
  });
});

test('saves the switch of a notification that does not exist yet', () => {
  const updateSettings = vi.fn(async () => undefined);
  open(settings.notifications, { updateSettings });
  fireEvent.click(screen.getByRole('switch', { name: he.hydration.title, checked: true }));
  expect(updateSettings).toHaveBeenCalledWith({ notifications: { hydration: false } });
});

test.each([
  { answer: 'denied', says: he.stepsDashboard.notificationFailed },
  { answer: 'unsupported', says: he.today.stepsBackgroundMissingBody },
] as const)(
  'leaves the notification of the steps off when it is $answer',
  async ({ answer, says }) => {
    phone().permissions.set('notifications', 'granted');
    const updateSettings = vi.fn(async () => undefined);
    const notifications = { ...DEFAULT_SETTINGS.notifications, movement: false };
    open(settings.notifications, {
      settings: { ...DEFAULT_SETTINGS, notifications },
      enableStepsNotification: async () => answer,
      updateSettings,
    });
    fireEvent.click(screen.getByRole('switch', { name: he.score.movement, checked: false }));
    await screen.findByText(says);
    expect(updateSettings).not.toHaveBeenCalled();
  },
);

test('follows a consent given on another screen, and says when a withdrawal was not stored', async () => {
  const ai = new DemoAiProvider();
  const info = { ...ai.info(), isLive: true };
  open(settings.ai, { ai: Object.assign(ai, { info: () => info }) });
  await screen.findByRole('switch', { checked: false });
  await act(() => setAiConsent(true));
  screen.getByText(he.ai.consentOnNote);

  vi.spyOn(secrets, 'remove').mockRejectedValueOnce(new Error('the disk is full'));
  fireEvent.click(screen.getByRole('switch', { checked: true }));
  screen.getByText(he.ai.consentOffNote);
  await screen.findByText(he.ai.consentNotPersisted);
  await act(() => setAiConsent(false));
  expect(screen.queryByText(he.ai.consentNotPersisted)).toBeNull();
});

test('marks the settings as an example while signed out, and offers no sign-out', () => {
  render(
    <TestApp
      app={{
        store: new MemoryStore(),
        ai: new DemoAiProvider(),
        session: { ownerId: 'demo-user', groupId: '', isDemo: true },
      }}
      session={{ status: 'signedOut', user: null }}
    >
      <SettingsScreen />
    </TestApp>,
  );
  screen.getByText(settings.demoModeBody);
  screen.getByText(he.health.demoAdapter);
  fireEvent.click(screen.getByLabelText(settings.ai));
  screen.getByText(he.ai.demoNotice);
  fireEvent.click(screen.getByLabelText(uxRefresh.settingsDataTitle));
  screen.getByText(settings.notSignedInBody);
  expect(screen.queryByText(settings.signOut)).toBeNull();
});
