import type { ImageProps } from 'react-native';

/** An `Image` that also shows the files the application keeps. */
export type StoredImageProps = Omit<ImageProps, 'source' | 'src'> & { uri: string };
