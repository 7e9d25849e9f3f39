import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { ReportShown } from '@/sleep/gallery/report-shown';
import { sampleNights } from '@/testing/sample-nights';
import { ThemeProvider } from '@/ui/theme';
import { median } from './bench/row';
import { timeDrawing } from './time-drawing';

// Bundled for a browser page by `tools/bench/night-charts.ts`.

const TIMES = 30;
const OWNER = { ownerId: 'dana', today: '2026-03-03', timeZone: 'Asia/Jerusalem' };

const longest = (taken: readonly number[]) => taken.at(-1) ?? 0;

/** Times each frame of scrolling from the top of the page to its end. */
const scrollThrough = () =>
  timeDrawing(TIMES * 2, (frame) => {
    window.scrollTo(0, (frame / (TIMES * 2)) * document.body.scrollHeight);
  });

/**
 * Times the rendering of a night's whole report, and scrolling through it. The floors are the times
 * for the same content as static HTML.
 */
export async function timeNights() {
  const host = document.body.appendChild(document.createElement('div'));
  const [night] = sampleNights(OWNER, 1);
  if (!night) throw new Error('There is no sample night');
  const root = createRoot(host);
  const drawn = await timeDrawing(TIMES, (round) =>
    flushSync(() =>
      root.render(
        <ThemeProvider key={round} preference="light">
          <ReportShown {...night} cycle={null} />
        </ThemeProvider>,
      ),
    ),
  );
  const scrolled = await scrollThrough();

  const page = host.innerHTML;
  root.unmount();
  const drawnFloor = await timeDrawing(TIMES, () => {
    host.innerHTML = page;
  });
  return {
    drawing: { ms: median(drawn), floorMs: median(drawnFloor) },
    scrolling: { ms: longest(scrolled), floorMs: longest(await scrollThrough()) },
  };
}
