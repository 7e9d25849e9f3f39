import { File } from 'expo-file-system';
import { ImageManipulator, SaveFormat } from 'expo-image-manipulator';
import { launchCameraAsync, launchImageLibraryAsync } from 'expo-image-picker';
import type { Pictures } from './types';

export const pictures: Pictures = {
  async choose({ square = false, quality }) {
    const { assets } = await launchImageLibraryAsync({
      mediaTypes: 'images',
      allowsEditing: square,
      aspect: [1, 1],
      quality,
    });
    return assets?.[0]?.uri ?? null;
  },
  async take({ quality }) {
    const { assets } = await launchCameraAsync({ mediaTypes: 'images', quality });
    return assets?.[0]?.uri ?? null;
  },
  async jpeg(address, { width, quality }) {
    const context = ImageManipulator.manipulate(address).resize({ width });
    const picture = await context.renderAsync();
    try {
      const saved = await picture.saveAsync({
        format: SaveFormat.JPEG,
        compress: quality,
        base64: true,
      });
      // Only the text was wanted.
      new File(saved.uri).delete();
      if (!saved.base64) throw new Error('The phone wrote no picture');
      return saved.base64;
    } finally {
      picture.release();
      context.release();
    }
  },
};
