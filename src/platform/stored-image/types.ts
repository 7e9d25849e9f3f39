import type { ImageProps } from 'react-native';

/** An `Image` that also shows the application's own files, by their `file://` address. */
export type StoredImageProps = Omit<ImageProps, 'source' | 'src'> & { uri: string };
