import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { ReportShown } from '@/sleep/gallery/report-shown';
import { sampleNights } from '@/testing/sample-nights';
import { ThemeProvider } from '@/ui/theme';
import { timeDrawing } from './time-drawing';

const TIMES = 30;
const OWNER = { ownerId: 'dana', today: '2026-03-03', timeZone: 'Asia/Jerusalem' };

const median = (taken: readonly number[]) => taken[TIMES / 2] ?? 0;
const longest = (taken: readonly number[]) => taken.at(-1) ?? 0;

/** As fast as a finger scrolls a page, from its top to its end. */
const scrollThrough = () =>
  timeDrawing(TIMES * 2, (frame) => {
    window.scrollTo(0, (frame / (TIMES * 2)) * document.body.scrollHeight);
  });

/** LatestTask in a browser: draws a night's whole report anew each time, and scrolls along it. */
export async function timeNights() {
  const host = document.body.appendChild(document.createElement('div'));
  const [night] = sampleNights(OWNER, 1);
  if (!night) throw new Error('There is no night to draw');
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
