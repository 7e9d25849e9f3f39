import { afterEach, vi } from 'vitest';
import { resetAll } from '@/platform/pretend-phone/persistent-state';

// The phone keeps the time of the people who use it, wherever the tests run.
process.env.TZ = 'Asia/Jerusalem';

// Only the files that draw something have a document.
if (typeof document !== 'undefined') {
  const { cleanup, configure } = await import('@testing-library/react');
  configure({
    asyncUtilTimeout: 10_000,
    // What is only spoken stands in the page for a moment, and is no part of the screen.
    defaultIgnore: 'script, style, body > [aria-live]',
  });
  afterEach(() => {
    cleanup();
    localStorage.clear();
  });
}

// LatestTask after the hooks of the test itself, which may still need the phone.
afterEach(() => {
  vi.useRealTimers();
  resetAll();
});
