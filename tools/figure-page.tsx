import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { FigurePicture } from '@/figure/figure-picture';
import { poseAt } from '@/figure/motion';
import { motionFor } from '@/figure/motions';
import { ThemeProvider } from '@/ui/theme';
import { timeDrawing } from './painted';

const FRAMES = 120;

/** Runs in a browser: times each frame from the new pose until the page has taken it over. */
export async function timeFrames(): Promise<{ ms: number; floorMs: number }> {
  const motion = motionFor('taichi-cloud-hands', 2);
  if (!motion) throw new Error('The measured motion is gone');
  const host = document.body.appendChild(document.createElement('div'));
  const root = createRoot(host);
  const render = (frame: number) => {
    const pose = poseAt(motion, (2 * frame) / FRAMES);
    flushSync(() =>
      root.render(
        <ThemeProvider preference="light">
          <FigurePicture pose={pose} size={360} />
        </ThemeProvider>,
      ),
    );
  };
  const outlines = Array.from({ length: FRAMES }, (_, frame) => {
    render(frame);
    return [...host.querySelectorAll('path')].map((path) => path.getAttribute('d') ?? '');
  });

  const middle = (taken: readonly number[]) => taken[FRAMES / 2] ?? 0;
  const ms = middle(await timeDrawing(FRAMES, render));
  const paths = [...host.querySelectorAll('path')];
  const floorMs = middle(
    await timeDrawing(FRAMES, (frame) => {
      paths.forEach((path, place) => {
        path.setAttribute('d', outlines[frame]?.[place] ?? '');
      });
    }),
  );
  return { ms, floorMs };
}
