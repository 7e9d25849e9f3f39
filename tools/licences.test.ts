import { mkdtempSync, readFileSync, rmSync } from 'node:fs';
import { tmpdir } from 'node:os';
import { join } from 'node:path';
import { expect, test } from 'vitest';
import { writeLicences } from './licences.cjs';

test('lists the licences of fonts and libraries, also of those without a licence file', () => {
  const folder = mkdtempSync(join(tmpdir(), 'ovra-'));
  writeLicences('.', folder);
  const text = readFileSync(join(folder, 'licences.txt'), 'utf8');
  rmSync(folder, { recursive: true });

  expect(text).toContain('The Heebo Project Authors');
  expect(text).toMatch(/\breact, [\s\S]*?Copyright \(c\) Meta Platforms/);
  expect(text).toMatch(/\bexpo-router\b[\s\S]*?\n\nMIT, 650 Industries, Inc\.\n/);
  expect(text).not.toContain('vitest');
});
