import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { instructorSvg } from '@/figure/drawing/markup';
import { FigurePicture } from '@/figure/figure-picture';
import { cycleCount, type Motion, poseAt, staticPose } from '@/figure/motion';
import { motionFor } from '@/figure/motions';
import { solve } from '@/figure/skeleton';
import { timeDrawing } from './time-drawing';

/** The beginning, the moment that tells most, and a later one or the same on the other side. */
function moments(motion: Motion): number[] {
  const still = JSON.stringify(staticPose(motion));
  const best = motion.frames.findIndex(({ at }) => JSON.stringify(poseAt(motion, at)) === still);
  const at = (index: number) => motion.frames[index % motion.frames.length]?.at ?? 0;
  const shown = at(best || 1);
  return [0, shown, cycleCount(motion) === 2 ? 1 + shown : at((best || 1) + 1) || 0.5];
}

/** Draws the instructor wherever the page has room for a step's, by day and by night. */
export function drawSteps(size: number): void {
  for (const host of document.querySelectorAll<HTMLElement>('[data-step]')) {
    const [id = '', index] = (host.dataset.step ?? '').split('#');
    const motion = motionFor(id, Number(index));
    if (!motion) continue;
    const pictures = [false, true].flatMap((dark) =>
      moments(motion).map((at) => instructorSvg(solve(poseAt(motion, at)), dark)),
    );
    host.innerHTML = pictures.join('');
    for (const svg of host.children) svg.setAttribute('style', `width:${size}px;height:${size}px`);
  }
}

const FRAMES = 120;

/** LatestTask in a browser: times each frame from the new pose until the page has taken it over. */
export async function timeFrames(): Promise<{ ms: number; floorMs: number }> {
  const motion = motionFor('taichi-cloud-hands', 2);
  if (!motion) throw new Error('The measured motion is gone');
  const host = document.body.appendChild(document.createElement('div'));
  const root = createRoot(host);
  const render = (frame: number) => {
    const pose = poseAt(motion, (2 * frame) / FRAMES);
    flushSync(() => root.render(<FigurePicture pose={pose} size={360} scheme="light" />));
  };
  const outlines = Array.from({ length: FRAMES }, (_, frame) => {
    render(frame);
    return [...host.querySelectorAll('path')].map((path) => path.getAttribute('d') ?? '');
  });

  const median = (taken: readonly number[]) => taken[FRAMES / 2] ?? 0;
  const ms = median(await timeDrawing(FRAMES, render));
  const paths = [...host.querySelectorAll('path')];
  const floorMs = median(
    await timeDrawing(FRAMES, (frame) => {
      paths.forEach((path, place) => {
        path.setAttribute('d', outlines[frame]?.[place] ?? '');
      });
    }),
  );
  return { ms, floorMs };
}
