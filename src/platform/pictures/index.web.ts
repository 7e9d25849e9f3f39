/*
 * Does in the browser what the phone's image libraries do: picks a file or a photo, redraws it on
 * a canvas, and encodes that as a JPEG. `choose` and `take` store the result under a new random
 * name and return its address; `jpeg` and `smallJpeg` read such an address and return base64. All
 * of them go through `draw`, which uses up the bitmap it gets.
 */
import { addressOf, base64Of, readAddress, writeFile } from '../files/browser-files.web';
import { chooseFile } from '../files/choose-file.web';
import { type Size, sizeWithin } from './size-within';
import type { Pictures } from './types';

/** Scales the picture to cover the size, and crops what is left over equally on both sides. */
function draw(picture: ImageBitmap, { width, height }: Size): OffscreenCanvas {
  const canvas = new OffscreenCanvas(width, height);
  const context = canvas.getContext('2d');
  if (!context) throw new Error('This browser draws no pictures');
  // Transparent pixels would turn black in a JPEG.
  context.fillStyle = 'white';
  context.fillRect(0, 0, width, height);
  // The larger ratio covers the canvas. For 300 × 200 on 200 × 200 the scale is max(0.67, 1) = 1,
  // so the picture is drawn 300 wide from x = -50, which cuts 50 pixels off each side.
  const scale = Math.max(width / picture.width, height / picture.height);
  const [drawnWidth, drawnHeight] = [picture.width * scale, picture.height * scale];
  context.drawImage(
    picture,
    (width - drawnWidth) / 2,
    (height - drawnHeight) / 2,
    drawnWidth,
    drawnHeight,
  );
  // Frees the bitmap's memory at once. It can't be drawn again afterwards and its size reads as 0,
  // so callers take the size before.
  picture.close();
  return canvas;
}

const jpegOf = (canvas: OffscreenCanvas, quality: number) =>
  canvas.convertToBlob({ type: 'image/jpeg', quality });

/**
 * Shared by `saveCopy` and `copyFolders`, so that the folder reported is the one written to.
 */
const COPIES = ['cache', 'pictures'];

/** Saved as a file, since callers store the address. */
async function saveCopy(picture: ImageBitmap, size: Size, quality: number): Promise<string> {
  const address = addressOf(...COPIES, `${crypto.randomUUID()}.jpg`);
  await writeFile(address, await jpegOf(draw(picture, size), quality));
  return address;
}

export const pictures: Pictures = {
  copyFolders: () => [addressOf(...COPIES)],
  async choose({ square = false, quality }) {
    const file = await chooseFile('image/*');
    if (!file) return null;
    const picture = await createImageBitmap(file);
    const { width, height } = picture;
    const side = Math.min(width, height);
    // A square keeps the shorter side: 4000 × 3000 becomes 3000 × 3000, cut from the middle.
    const size = square ? { width: side, height: side } : { width, height };
    return saveCopy(picture, size, quality);
  },
  async take({ quality }) {
    const file = await chooseFile('image/*', { camera: true });
    if (!file) return null;
    const picture = await createImageBitmap(file);
    return saveCopy(picture, { width: picture.width, height: picture.height }, quality);
  },
  async jpeg(address, { width, quality }) {
    const picture = await createImageBitmap(await readAddress(address));
    // At least 1, because a canvas without height can't be encoded: 4000 × 10 at a width of 100
    // would round to 0.
    const height = Math.max(1, Math.round((picture.height * width) / picture.width));
    return base64Of(await jpegOf(draw(picture, { width, height }), quality));
  },
  async smallJpeg(address, { longestSide, tallest, qualities, shorterThan }) {
    const picture = await createImageBitmap(await readAddress(address));
    const canvas = draw(picture, sizeWithin(picture, longestSide, tallest));
    // The canvas is drawn once and encoded anew for each quality, so losses don't add up.
    for (const quality of qualities) {
      const base64 = await base64Of(await jpegOf(canvas, quality));
      if (base64.length < shorterThan) return base64;
    }
    return null;
  },
};
