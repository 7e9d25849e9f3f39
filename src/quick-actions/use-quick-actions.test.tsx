// @vitest-environment jsdom
import { renderHook, waitFor } from '@testing-library/react';
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';
import { useRecordVersion } from '@/screen/use-record-version';
import { MemoryStore } from '@/store/memory-store';
import { DEFAULT_SETTINGS } from '@/store/settings';
import type { Store } from '@/store/types';
import { phone } from '@/testing/phone';
import { router } from '@/testing/router';
import { SMOKING_NOTIFICATION_ID, showSmokingNotification } from './quick-action-notification';
import { useQuickActions } from './use-quick-actions';

let store: Store;
const countText = (count: number) => fill(he.smoking.notificationCountBody, { count });
const shown = () => phone().notifications.entries()[0]?.body;
const press = (button: string) =>
  phone().notifications.press(SMOKING_NOTIFICATION_ID, `ovra-${button}`);

beforeEach(async () => {
  store = new MemoryStore();
  await store.init();
  phone().permissions.set('notifications', 'granted');
});
afterEach(() => {
  vi.unstubAllEnvs();
});

/** `smoking` is the switch of the notification, `smokes` whether the owner is a smoker. */
function open(initialProps: { smoking?: boolean; smokes?: boolean; isDemo?: boolean } = {}) {
  return renderHook(
    ({ smoking = true, smokes = true, isDemo = false }) => {
      const { version } = useRecordVersion('dana');
      const notifications = {
        ...DEFAULT_SETTINGS.notifications,
        hideContentOnLockScreen: false,
        smoking,
      };
      useQuickActions(
        {
          store,
          ownerId: 'dana',
          isDemo,
          signal: new AbortController().signal,
          isEnabled: true,
          timeZone: 'Asia/Jerusalem',
          today: '2026-03-10',
          settings: { ...DEFAULT_SETTINGS, notifications },
          version,
          stepsTarget: 8000,
          updateSettings: async () => undefined,
        },
        smokes,
      );
      return version;
    },
    { initialProps },
  );
}

test('logs a press in the open application, and hides the notification when it is not wanted', async () => {
  const { result, rerender } = open();
  await waitFor(() => expect(shown()).toBe(countText(0)));
  await press('smoking-log-cigarette');
  await waitFor(() => expect(shown()).toBe(countText(1)));
  expect(result.current).toBe(1);

  for (const without of [{ smoking: false }, { smokes: false }, { isDemo: true }]) {
    rerender(without);
    await waitFor(() => expect(shown()).toBeUndefined());
    rerender({});
    await waitFor(() => expect(shown()).toBeDefined());
  }
});

test('dates a press after a flight by the clock of the phone', async () => {
  open();
  await waitFor(() => expect(shown()).toBe(countText(0)));
  vi.stubEnv('TZ', 'Asia/Bangkok');
  await press('smoking-log-cigarette');
  await waitFor(async () =>
    expect(await store.all('cigarette_entry')).toMatchObject([{ timezone: 'Asia/Bangkok' }]),
  );
});

test('the camera button opens the meal camera once, also when it started the application', async () => {
  await showSmokingNotification({
    ownerId: 'dana',
    todayCount: 0,
    until: new Date(Date.now() + 60_000),
    hideContentOnLockScreen: true,
  });
  await press('open-meal-camera');
  const { unmount } = open();
  await waitFor(() => expect(router.push).toHaveBeenCalledWith('/meal/capture?camera=1'));
  unmount();
  open();
  await waitFor(() => expect(shown()).toBeDefined());
  expect(router.push).toHaveBeenCalledOnce();

  // Over a screen that may hold unsaved entries.
  router.canDismiss.mockReturnValueOnce(true);
  await press('open-meal-camera');
  await waitFor(() =>
    expect(router.push).toHaveBeenLastCalledWith('/meal/capture?camera=1&returns=1'),
  );
});
