import { readFileSync } from 'node:fs';
import { picture } from './output/canvas';
import { reducePalette } from './output/ffmpeg';
import type { Job } from './output/job';

/** The logo: an open ring (O) with a V in it. */
function mark(ring: string, letter: string): string {
  const [x, y] = [98.05, 82.28];
  return (
    '<g fill="none" stroke-width="42" stroke-linecap="round" stroke-linejoin="round">' +
    `<path stroke="${ring}" d="M${-x} ${3 - y}A128 128 0 1 0 ${x} ${3 - y}"/>` +
    `<path stroke="${letter}" d="M-55.6 -131L0 -5L55.6 -131"/></g>`
  );
}

const GROUND =
  '<defs><linearGradient id="ground" x1="0.1" y1="0" x2="0.9" y2="1">' +
  '<stop offset="0" stop-color="#3B5DAF"/><stop offset="1" stop-color="#1E2A44"/>' +
  '</linearGradient></defs><path d="M-512 -512H512V512H-512Z" fill="url(#ground)"/>';

/** A square SVG with the origin in its centre; `reach` is half its side in drawing units. */
const square = (size: number, reach: number, content: string): string =>
  `<svg xmlns="http://www.w3.org/2000/svg" width="${size}" height="${size}" ` +
  `viewBox="${-reach} ${-reach} ${2 * reach} ${2 * reach}">${content}</svg>`;

const png = (name: string, svg: string): Job => ({
  file: `assets/brand/${name}.png`,
  make: (page) => picture(page, [svg], { type: 'image/png' }),
});

const opaque = (name: string, svg: string): Job => {
  const job = png(name, svg);
  return { ...job, make: async (page) => reducePalette(await job.make(page)) };
};

const onDark = mark('#FFFFFF', '#A8C5FF');
const white = mark('#FFFFFF', '#FFFFFF');
/** Leaves the margin of an adaptive icon, of which Android shows only the inner two thirds. */
const ADAPTIVE = 384;

export const brand: readonly Job[] = [
  opaque('icon', square(1024, 256, GROUND + onDark)),
  png('adaptive-foreground', square(1024, ADAPTIVE, onDark)),
  opaque('adaptive-background', square(1024, ADAPTIVE, GROUND)),
  png('adaptive-monochrome', square(1024, ADAPTIVE, white)),
  png('splash', square(1024, 170, mark('#202838', '#315EC9'))),
  png('splash-dark', square(1024, 170, mark('#EFF3FA', '#A8C5FF'))),
  png('notification', square(96, 170, white)),
  png('ovra-logo-wordmark', readFileSync('assets/brand/ovra-logo-wordmark.svg', 'utf8')),
];
