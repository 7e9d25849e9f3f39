import { mkdir, writeFile } from 'node:fs/promises';
import { dirname } from 'node:path';
import type { Page } from 'playwright-core';
import { openBrowser } from '../../browser/launch';

/** A file to generate, rendered in a browser page. */
export type Job = { file: string; make: (page: Page) => Promise<Buffer> };

/** Fewer than most machines have cores, to leave some for other work. */
const WORKERS = 4;

export async function run(jobs: readonly Job[]): Promise<void> {
  const waiting = [...jobs];
  let done = 0;
  const work = async () => {
    // A browser for each worker, since the pages of one browser don't render in parallel.
    const browser = await openBrowser();
    try {
      const page = await browser.newPage();
      for (let job = waiting.shift(); job; job = waiting.shift()) {
        const content = await job.make(page);
        await mkdir(dirname(job.file), { recursive: true });
        await writeFile(job.file, content);
        done += 1;
        console.log(`${done}/${jobs.length} ${job.file} ${Math.round(content.length / 1024)} KB`);
      }
    } finally {
      await browser.close();
    }
  };
  await Promise.all(Array.from({ length: Math.min(WORKERS, jobs.length) }, work));
}
