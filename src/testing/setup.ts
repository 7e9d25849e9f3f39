import { afterEach, vi } from 'vitest';
import { resetAll } from '@/platform/pretend-phone/persistent-state';

// Tests expect the time zone of the users, wherever they run.
process.env.TZ = 'Asia/Jerusalem';

// Only in tests with the jsdom environment.
if (typeof document !== 'undefined') {
  const { cleanup, configure } = await import('@testing-library/react');
  configure({
    asyncUtilTimeout: 10_000,
    // Ignores the live region for announcements, which is not part of the screen.
    defaultIgnore: 'script, style, body > [aria-live]',
  });
  afterEach(() => {
    cleanup();
    localStorage.clear();
  });
}

// Runs after the hooks of the test file, which may still use the pretend phone.
afterEach(() => {
  vi.useRealTimers();
  resetAll();
});
