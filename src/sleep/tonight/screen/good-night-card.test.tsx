// @vitest-environment jsdom
import { act, render, screen } from '@testing-library/react';
import type { PropsWithChildren } from 'react';
import { expect, test, vi } from 'vitest';
import { he } from '@/i18n/he';
import { InputRendering, useInput } from '@/platform/inputs';
import type { SwitchControl } from '@/platform/switch/types';
import { AppContext, useApp } from '@/screen/use-app';
import { MemoryStore } from '@/store/memory-store';
import { TestApp } from '@/testing/app';
import { useSoundPreference } from '../use-sound-preference';
import { GoodNightCard } from './good-night-card';

// Without the ending, tests import the browser's `inputs.web.tsx`.
vi.mock('@/platform/inputs', () => import('@/platform/inputs.js'));
// Like the phone's, but a button: React renders at once after a change of an `input`.
vi.mock('@/platform/switch', () => {
  const Switch: SwitchControl = ({ label, value, onValueChange }) => {
    const change = useInput(onValueChange);
    return (
      <button type="button" role="switch" aria-checked={value} onClick={() => change(!value)}>
        {label}
      </button>
    );
  };
  return { Switch };
});

const start = vi.fn();

function Evening({ children }: PropsWithChildren) {
  const app = useApp();
  const { store, session, signal, ...scope } = app;
  const sound = useSoundPreference({ ...scope, ...session, store, signal, isEnabled: true });
  const tonight = {
    ...app.tonight,
    night: null,
    sound,
    start: async () => start({ isRecorded: sound.isOn }),
  };
  return <AppContext value={{ ...app, tonight }}>{children}</AppContext>;
}

test('"recording off" and "good night", pressed together, start a night without a recording', async () => {
  // Also ends the effects: React Native for Web enables a button only in one.
  await act(async () =>
    render(
      <TestApp app={{ store: new MemoryStore() }}>
        <InputRendering />
        <Evening>
          <GoodNightCard readiness={{ motion: 'continuous', mayRecord: true }} />
        </Evening>
      </TestApp>,
    ),
  );
  const recording = screen.getByRole('switch', { checked: true });
  const goodNight = screen.getByRole('button', { name: he.sleep.goodNight });
  // `act` renders at other times than React alone.
  vi.stubGlobal('IS_REACT_ACT_ENVIRONMENT', false);
  recording.click();
  goodNight.click();
  await vi.waitFor(() => expect(start).toHaveBeenCalledExactlyOnceWith({ isRecorded: false }));
});
