// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { TestApp } from '@/testing/app';
import { phone } from '@/testing/phone';
import { router } from '@/testing/router';
import { type PersistentNotification, useNotificationSwitch } from './use-notification-switch';

const open = (onEnable: PersistentNotification['onEnable']) => {
  const wanted = {
    isWanted: false,
    onEnable,
    whenOn: { smoking: true },
    whenOff: { smoking: false },
  };
  return renderHook(() => useNotificationSwitch(wanted), { wrapper: TestApp });
};

test('hides the denial after notifications were allowed in the settings', async () => {
  phone().permissions.set('notifications', 'blocked');
  const { result } = open(async () => 'granted');
  await act(async () => result.current.enable());
  expect(router.push).toHaveBeenCalledWith('/settings/permissions');
  expect(result.current.feedback).toBe('denied');

  await act(async () => {
    phone().application.leave();
    phone().permissions.set('notifications', 'granted');
    phone().application.open();
  });
  expect(result.current.feedback).toBeNull();
});

test('reports a failure when notifications are allowed but this one was not prepared', async () => {
  phone().permissions.set('notifications', 'granted');
  const { result } = open(async () => 'denied');
  await act(async () => result.current.enable());
  expect(result.current.feedback).toBe('failed');
});
