import { readdirSync } from 'node:fs';
import type { Row } from './bench/row';
import { closeUsedBrowsers } from './timing/used-browsers';

/**
 * Runs all benchmarks, or the one that is named. Each result is shown beside its floor: the time of
 * the same work without the application's code.
 */
const wanted = process.argv[2];
const rows: Row[] = [];
try {
  for (const file of readdirSync(new URL('./bench', import.meta.url)).sort()) {
    const name = file.replace(/\.ts$/, '');
    if (name === 'row' || (wanted && wanted !== name)) continue;
    const { bench } = (await import(`./bench/${name}.ts`)) as { bench: () => Promise<Row[]> };
    rows.push(...(await bench()));
  }
} finally {
  await closeUsedBrowsers();
}
console.table(
  rows.map(({ what, ms, floor, floorMs }) => ({
    'what people wait for': what,
    ms: Number(ms.toFixed(2)),
    floor,
    'floor ms': Number(floorMs.toFixed(2)),
  })),
);
