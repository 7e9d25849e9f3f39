/*
 * Shows a stored file with the ordinary `Image`, which accepts its address directly.
 */
import { Image } from 'react-native';
import type { StoredImageProps } from './types';

export function StoredImage({ uri, ...rest }: StoredImageProps) {
  return <Image {...rest} source={{ uri }} />;
}
