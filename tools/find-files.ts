import { globSync } from 'node:fs';

/** Lists files by a glob pattern, with forward slashes on Windows too. */
export const findFiles = (pattern: string, cwd = '.'): string[] =>
  globSync(pattern, { cwd }).map((path) => path.replaceAll('\\', '/'));
