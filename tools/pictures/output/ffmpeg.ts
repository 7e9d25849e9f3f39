import { spawn, spawnSync } from 'node:child_process';
import { mkdtemp, readFile, rm } from 'node:fs/promises';
import { tmpdir } from 'node:os';
import { join } from 'node:path';

export const FRAMES_PER_SECOND = 24;

const toVideo = [
  ['-framerate', `${FRAMES_PER_SECOND}`, '-i', '-'],
  ['-c:v', 'libx264', '-preset', 'slow', '-tune', 'animation', '-crf', '24', '-threads', '1'],
  // Gives the clips the same colours as the still pictures, on phones and in browsers.
  [
    '-vf',
    'scale=in_color_matrix=bt601:in_range=pc:out_color_matrix=bt709:out_range=tv,format=yuv420p',
  ],
  ['-colorspace', 'bt709', '-color_primaries', 'bt709', '-color_trc', 'bt709'],
  ['-movflags', '+faststart', '-an'],
].flat();

/** A palette of 256 colours is enough for drawings, and a seventh of the size. */
const toReducedPalette = [
  '-i',
  '-',
  '-vf',
  // Smooths the browser's dithered gradients, whose grain a small palette would amplify.
  'format=gbrp,bilateral=sigmaS=3:sigmaR=0.02:planes=7,format=rgb24,' +
    'split[a][b];[a]palettegen=reserve_transparent=0[p];[b][p]paletteuse=dither=bayer:bayer_scale=4',
  ...['-pred', 'none', '-compression_level', '9'],
];

/** Ends the process with a hint if ffmpeg is not installed. */
export function requireFfmpeg(): void {
  if (!spawnSync('ffmpeg', ['-version']).error) return;
  console.error('This needs ffmpeg, which is not on this machine: apt-get install ffmpeg');
  process.exit(1);
}

/** Encodes JPEG frames as an MP4 video. */
export const video = (frames: AsyncIterable<Buffer>) => ffmpeg(frames, toVideo, 'clip.mp4');

/** Rewrites a PNG file with a palette of 256 colours. */
export const reducePalette = (png: Buffer) => ffmpeg([png], toReducedPalette, 'picture.png');

async function ffmpeg(
  input: AsyncIterable<Buffer> | Iterable<Buffer>,
  options: readonly string[],
  name: string,
): Promise<Buffer> {
  const folder = await mkdtemp(join(tmpdir(), 'ovra-'));
  const file = join(folder, name);
  try {
    const run = spawn('ffmpeg', ['-v', 'error', '-f', 'image2pipe', ...options, file], {
      stdio: ['pipe', 'inherit', 'inherit'],
    });
    const ended = new Promise<number | null>((resolve, reject) => {
      run.once('error', reject).once('close', resolve);
    });
    for await (const picture of input) {
      await new Promise<void>((resolve, reject) => {
        run.stdin.write(picture, (error) => (error ? reject(error) : resolve()));
      });
    }
    run.stdin.end();
    if ((await ended) !== 0) throw new Error(`ffmpeg could not write ${name}`);
    return await readFile(file);
  } finally {
    await rm(folder, { recursive: true });
  }
}
