import { spawnSync } from 'node:child_process';
import { existsSync, mkdirSync, readFileSync } from 'node:fs';
import type { Page } from 'playwright-core';
import { EXERCISES, type Exercise, type ExerciseStep } from '../../src/catalogue';
import { openBrowser } from '../browser/launch';
import { bundleForPage } from '../bundle-for-page';
import { requireFfmpeg } from './output/ffmpeg';

declare const figure: typeof import('../figure-page');

requireFfmpeg();

/** Lays each workout's steps beside their pictures, to check that these match the instructions. */
const [folder = '/tmp/pictures', wanted = ''] = process.argv.slice(2);

const data = (type: string, content: Buffer | string) =>
  `<img src="data:${type};base64,${Buffer.from(content).toString('base64')}">`;

const file = (path: string, type: string) =>
  existsSync(path) ? data(type, readFileSync(path)) : '';

/** Three frames of a clip, evenly spaced. */
function clipFrames(path: string): string {
  if (!existsSync(path)) return '';
  const probe = ['-v', 'error', '-show_entries', 'format=duration', '-of', 'csv=p=0', path];
  const seconds = Number(spawnSync('ffprobe', probe).stdout);
  return [0, 1 / 3, 2 / 3]
    .map((part) => {
      const at = ['-v', 'error', '-ss', `${part * seconds}`, '-i', path, '-frames:v', '1'];
      const toPicture = ['-vf', 'scale=400:-1', '-f', 'image2pipe', '-c:v', 'mjpeg', '-'];
      return data('image/jpeg', spawnSync('ffmpeg', [...at, ...toPicture]).stdout);
    })
    .join('');
}

function cell(id: string, { index, title, instruction, cues = [] }: ExerciseStep): string {
  const name = `assets/exercises/${id}-step-${index}`;
  const photograph = (who: string) =>
    file(`assets/exercises/realistic/${id}-${who}-step-${index}.webp`, 'image/webp');
  const pictures = [
    `<div data-step="${id}#${index}"></div>`,
    clipFrames(`${name}.mp4`),
    file(`${name}.png`, 'image/png'),
    photograph('female'),
    photograph('male'),
    photograph('neutral'),
  ];
  return `<section><p><b>${id}#${index} ${title}</b> ${instruction} <i>${cues.join(' · ')}</i></p>${pictures.join('')}</section>`;
}

async function sheet(page: Page, exercise: Exercise, path: string): Promise<void> {
  const cells = exercise.steps.map((step) => cell(exercise.id, step));
  await page.setContent(
    '<style>body{font:15px sans-serif;direction:rtl;margin:8px;display:flex;flex-wrap:wrap;gap:12px}' +
      'section>img{width:205px;height:205px;margin-left:3px}section{min-width:640px;max-width:100%}' +
      '[data-step]{display:inline-flex;gap:3px;margin-left:3px}' +
      `p{margin:0 0 4px;max-width:1240px;width:0;min-width:100%}i{color:#666}</style>${cells.join('')}`,
  );
  await page.addScriptTag({ content: script });
  await page.evaluate(() => figure.drawSteps(205));
  await page.screenshot({ path, fullPage: true });
  console.log(path);
}

mkdirSync(folder, { recursive: true });
const script = await bundleForPage({ entryPoints: ['tools/figure-page.tsx'] }, 'figure');
const browser = await openBrowser();
const page = await browser.newPage({ viewport: { width: 1320, height: 400 } });
for (const exercise of EXERCISES) {
  if (exercise.id.includes(wanted))
    await sheet(page, exercise, `${folder}/steps-${exercise.id}.png`);
}
await browser.close();
