// @vitest-environment jsdom
import '@/platform/pretend-phone';
import { renderHook, waitFor } from '@testing-library/react';
import { beforeEach, expect, test } from 'vitest';
import { useRecordVersion } from '@/screen/use-record-version';
import { MemoryStore } from '@/store/memory-store';
import { DEFAULT_SETTINGS } from '@/store/settings';
import type { Store } from '@/store/types';
import { router } from '@/testing/router';
import { showSmokingNotification } from './quick-action-notification';
import { useQuickActions } from './use-quick-actions';

let store: Store;
const isOpen = () => true;
const phone = () => {
  if (!window.pretendPhone) throw new Error('The page has no pretend phone');
  return window.pretendPhone;
};
const shown = () => phone().notifications.entries()[0]?.body;
const press = (button: string) =>
  phone().notifications.press('ovra-smoking-quick-log', `ovra-${button}`);

beforeEach(async () => {
  store = new MemoryStore();
  await store.init();
  phone().permissions.set('notifications', 'granted');
});

/** Dana's application; she wants the buttons, and the count beside them. */
function open(given: { smoking?: boolean; smokes?: boolean } = {}) {
  return renderHook(
    ({ smoking = true, smokes = true }) => {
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
          isDemo: false,
          accountOwnerId: 'dana',
          isOpen,
          ready: true,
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
    { initialProps: given },
  );
}

test('a press while the application is open is logged and counted, until the buttons are switched off', async () => {
  const { result, rerender } = open();
  await waitFor(() => expect(shown()).toBe('0 סיגריות ביום הפעילות'));
  await press('smoking-log-cigarette');
  await waitFor(() => expect(shown()).toBe('סיגריה אחת ביום הפעילות'));
  expect(result.current).toBe(1);

  for (const without of [{ smoking: false }, { smokes: false }]) {
    rerender(without);
    await waitFor(() => expect(shown()).toBeUndefined());
    rerender({});
    await waitFor(() => expect(shown()).toBeDefined());
  }
});

test('the camera opens the meal, also when its press started the application', async () => {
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
});
