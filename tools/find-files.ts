import { globSync } from 'node:fs';

/** Named with the same slashes on every machine. */
export const findFiles = (pattern: string, cwd = '.'): string[] =>
  globSync(pattern, { cwd }).map((path) => path.replaceAll('\\', '/'));
