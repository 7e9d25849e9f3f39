import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { instructorSvg } from '@/figure/drawing/markup';
import { FigurePicture } from '@/figure/figure-picture';
import { cycleCount, type Motion, poseAt, staticPose } from '@/figure/motion';
import { motionFor } from '@/figure/motions';
import { solve } from '@/figure/skeleton';
import { median } from './bench/row';
import { timeDrawing } from './time-drawing';

// Bundled for a browser page by `tools/pictures/steps.ts` and `tools/bench/figure.ts`.

/** Three phases of a motion: its start, its static pose, and a later or the mirrored pose. */
function examplePhases(motion: Motion): number[] {
  const still = JSON.stringify(staticPose(motion));
  const best = motion.frames.findIndex(({ at }) => JSON.stringify(poseAt(motion, at)) === still);
  const at = (index: number) => motion.frames[index % motion.frames.length]?.at ?? 0;
  const shown = at(best || 1);
  return [0, shown, cycleCount(motion) === 2 ? 1 + shown : at((best || 1) + 1) || 0.5];
}

/** Fills each `data-step` element with the step's poses, in the light and the dark scheme. */
export function drawSteps(size: number): void {
  for (const host of document.querySelectorAll<HTMLElement>('[data-step]')) {
    const [id = '', index] = (host.dataset.step ?? '').split('#');
    const motion = motionFor(id, Number(index));
    if (!motion) continue;
    const pictures = [false, true].flatMap((dark) =>
      examplePhases(motion).map((at) => instructorSvg(solve(poseAt(motion, at)), dark)),
    );
    host.innerHTML = pictures.join('');
    for (const svg of host.children) svg.setAttribute('style', `width:${size}px;height:${size}px`);
  }
}

const FRAMES = 120;

/**
 * Times a frame of the instructor, from the new pose until it is painted. The floor is the time for
 * setting the same SVG paths without React.
 */
export async function timeFrames(): Promise<{ ms: number; floorMs: number }> {
  const motion = motionFor('taichi-cloud-hands', 2);
  if (!motion) throw new Error('The measured motion does not exist');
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
