import { afterEach } from 'vitest';

// Only the files that draw something have a document.
if (typeof document !== 'undefined') {
  const { cleanup } = await import('@testing-library/react');
  afterEach(cleanup);
}
