import { afterEach } from 'vitest';

// The phone keeps the time of the people who use it, wherever the tests run.
process.env.TZ = 'Asia/Jerusalem';

// Only the files that draw something have a document.
if (typeof document !== 'undefined') {
  const { cleanup, configure } = await import('@testing-library/react');
  configure({ asyncUtilTimeout: 10_000 });
  afterEach(cleanup);
}
