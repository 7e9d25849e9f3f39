import { useEffect, useState } from 'react';
import { Image } from 'react-native';
import { findFile } from '../files/browser-files.web';
import { logFailure } from '../log-failure';
import type { StoredImageProps } from './types';

/** Browsers load no `file://` addresses of the private file system, so the file gets a `blob:` URL. */
function useDisplayableAddress(address: string): string | undefined {
  const isFile = address.startsWith('file://');
  const [displayable, setDisplayable] = useState<{ file: string; url: string }>();

  useEffect(() => {
    if (!isFile) return;
    const mounted = new AbortController();
    findFile(address).then((file) => {
      if (mounted.signal.aborted || !file) return;
      const url = URL.createObjectURL(file);
      setDisplayable({ file: address, url });
      mounted.signal.addEventListener('abort', () => {
        URL.revokeObjectURL(url);
        // A hidden component keeps its state, and would show the revoked URL when it returns.
        setDisplayable(undefined);
      });
    }, logFailure('reading a stored image'));
    return () => mounted.abort();
  }, [address, isFile]);

  if (!isFile) return address;
  return displayable?.file === address ? displayable.url : undefined;
}

export function StoredImage({ uri, ...rest }: StoredImageProps) {
  const address = useDisplayableAddress(uri);
  return <Image {...rest} source={address ? { uri: address } : undefined} />;
}
