import { flushSync } from 'react-dom';
import { createRoot } from 'react-dom/client';
import { FigurePicture } from '@/figure/figure-picture';
import { poseAt } from '@/figure/motion';
import { motionFor } from '@/figure/motions';
import { ThemeProvider } from '@/ui/theme';

/** Runs in a browser: times each frame from the new pose until the page has taken it over. */
const FRAMES = 120;

const untilPainted = () =>
  new Promise<number>((resolve) => {
    requestAnimationFrame(() => {
      const start = performance.now();
      const { port1, port2 } = new MessageChannel();
      port1.onmessage = () => resolve(performance.now() - start);
      port2.postMessage(null);
    });
  });

async function middle(draw: (frame: number) => void): Promise<number> {
  const taken: number[] = [];
  for (let frame = 0; frame < FRAMES; frame += 1) {
    const start = performance.now();
    draw(frame);
    const drawn = performance.now() - start;
    taken.push(drawn + (await untilPainted()));
  }
  return taken.sort((a, b) => a - b)[FRAMES / 2] ?? 0;
}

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

  const ms = await middle(render);
  const paths = [...host.querySelectorAll('path')];
  const floorMs = await middle((frame) => {
    paths.forEach((path, place) => {
      path.setAttribute('d', outlines[frame]?.[place] ?? '');
    });
  });
  return { ms, floorMs };
}
