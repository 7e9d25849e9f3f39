// @vitest-environment jsdom
import { renderHook, waitFor } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { expect, test, vi } from 'vitest';
import { TestApp, testApp } from '@/testing/app';
import { phone } from '@/testing/phone';
import { useReadiness } from './use-readiness';

test('tells the night at each return to the screen what can be used, also if nothing changed', async () => {
  phone().equipment.install('accelerometer');
  phone().permissions.set('microphone', 'granted');
  const noteReadiness = vi.fn();
  const tonight = { ...testApp().tonight, noteReadiness };
  const wrapper = ({ children }: PropsWithChildren) => (
    <TestApp app={{ tonight }}>{children}</TestApp>
  );
  renderHook(useReadiness, { wrapper });
  await waitFor(() => expect(noteReadiness).toHaveBeenCalledOnce());
  phone().application.leave();
  phone().application.open();
  await waitFor(() => expect(noteReadiness).toHaveBeenCalledTimes(2));
  expect(noteReadiness).toHaveBeenLastCalledWith({ motion: 'continuous', mayRecord: true });
});
