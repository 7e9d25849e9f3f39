// @vitest-environment jsdom
import { act, renderHook } from '@testing-library/react';
import { expect, test } from 'vitest';
import { TestApp } from '@/testing/app';
import { router } from '@/testing/router';
import { permissionPage } from './permission-page';
import { useNotificationSwitch } from './use-notification-switch';

test('hides the denial after notifications were allowed in the settings', async () => {
  const phone = window.pretendPhone;
  phone?.permissions.set('notifications', 'blocked');
  const wanted = {
    isWanted: false,
    onEnable: async () => 'granted' as const,
    whenOn: { smoking: true },
    whenOff: { smoking: false },
  };
  const { result } = renderHook(() => useNotificationSwitch(wanted), { wrapper: TestApp });
  await act(async () => result.current.enable());
  expect(router.push).toHaveBeenCalledWith(permissionPage('notifications'));
  expect(result.current.feedback).toBe('denied');

  await act(async () => {
    phone?.application.leave();
    phone?.permissions.set('notifications', 'granted');
    phone?.application.open();
  });
  expect(result.current.feedback).toBeNull();
});
