import { useEffect, useState } from 'react';
import { Image } from 'react-native';
import { findFile } from '../files/browser-files.web';
import type { StoredImageProps } from './types';

/** A browser draws no "file://" address; the file gets one of the page's memory. */
function useDrawableAddress(address: string): string | undefined {
  const isFile = address.startsWith('file://');
  const [drawable, setDrawable] = useState<{ file: string; url: string }>();

  useEffect(() => {
    if (!isFile) return;
    const shown = new AbortController();
    findFile(address).then(
      (file) => {
        if (shown.signal.aborted || !file) return;
        const url = URL.createObjectURL(file);
        setDrawable({ file: address, url });
        shown.signal.addEventListener('abort', () => {
          URL.revokeObjectURL(url);
          // Out of sight, the component lives on: it would come back with the dead address.
          setDrawable(undefined);
        });
      },
      () => undefined,
    );
    return () => shown.abort();
  }, [address, isFile]);

  if (!isFile) return address;
  return drawable?.file === address ? drawable.url : undefined;
}

export function StoredImage({ uri, ...rest }: StoredImageProps) {
  const shown = useDrawableAddress(uri);
  return <Image {...rest} source={shown ? { uri: shown } : undefined} />;
}
