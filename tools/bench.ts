import { readdirSync } from 'node:fs';
import type { Row } from './bench/row';
import { closeUsedBrowsers } from './timing/used-browsers';

/** Each figure stands beside its floor: what the same work costs with nothing of ours around it. */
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
