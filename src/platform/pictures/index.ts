/*
 * Picks or photographs pictures on the phone, and turns stored ones into base64 JPEGs. `choose`
 * and `take` hand out the address of the picker's copy; `jpeg` and `smallJpeg` take such an
 * address, render it through an image manipulator context, and encode the bitmap with `base64Of`.
 * Contexts and bitmaps hold native memory, so each is released in a `finally`, also when encoding
 * fails.
 */
import { File } from 'expo-file-system';
import {
  ImageManipulator,
  type ImageManipulatorContext,
  type ImageRef,
  SaveFormat,
} from 'expo-image-manipulator';
import { launchCameraAsync, launchImageLibraryAsync } from 'expo-image-picker';
import { files } from '../files';
import { sizeWithin } from './size-within';
import type { Pictures } from './types';

async function base64Of(picture: ImageRef, quality: number): Promise<string> {
  const saved = await picture.saveAsync({
    format: SaveFormat.JPEG,
    compress: quality,
    base64: true,
  });
  // `saveAsync` always writes a file too.
  new File(saved.uri).delete();
  if (!saved.base64) throw new Error('The phone wrote no picture');
  return saved.base64;
}

/** Releases the bitmap right after use: garbage collection would free its memory too late. */
async function withPicture<Result>(
  context: ImageManipulatorContext,
  use: (picture: ImageRef) => Result | Promise<Result>,
): Promise<Result> {
  // Runs the operations queued on the context so far, so a resize has to be requested before this
  // call.
  const picture = await context.renderAsync();
  try {
    return await use(picture);
  } finally {
    picture.release();
  }
}

export const pictures: Pictures = {
  copyFolders: () =>
    ['ImagePicker', 'ImageManipulator'].map((name) => files.folderAddress('cache', name)),
  async choose({ square = false, quality }) {
    const { assets } = await launchImageLibraryAsync({
      mediaTypes: 'images',
      allowsEditing: square,
      aspect: [1, 1],
      quality,
    });
    // `assets` is null after a cancellation, which becomes null here.
    return assets?.[0]?.uri ?? null;
  },
  async take({ quality }) {
    const { assets } = await launchCameraAsync({ mediaTypes: 'images', quality });
    return assets?.[0]?.uri ?? null;
  },
  async jpeg(address, { width, quality }) {
    const context = ImageManipulator.manipulate(address);
    try {
      // With only a width given, the height follows in proportion.
      return await withPicture(context.resize({ width }), (picture) => base64Of(picture, quality));
    } finally {
      context.release();
    }
  },
  async smallJpeg(address, { longestSide, tallest, qualities, shorterThan }) {
    const context = ImageManipulator.manipulate(address);
    try {
      // The first render only measures the picture, since the limits depend on its shape: 4000 ×
      // 3000 with a `longestSide` of 1000 gives 1000 × 750. That bitmap is released before the
      // smaller one is rendered.
      const size = await withPicture(context, (whole) => sizeWithin(whole, longestSide, tallest));
      return await withPicture(context.resize(size), async (picture) => {
        // The order of `qualities` matters: the first result that is short enough wins, so the
        // best quality belongs first.
        for (const quality of qualities) {
          const base64 = await base64Of(picture, quality);
          if (base64.length < shorterThan) return base64;
        }
        return null;
      });
    } finally {
      context.release();
    }
  },
};
