import { useEffect, useState } from 'react';
import { Image } from 'react-native';
import { findFile } from '../files/browser-files.web';
import type { StoredImageProps } from './types';

/** A browser draws no "file://" address; the file is lent an address of the page's memory. */
function useLentAddress(address: string): string | undefined {
  const isFile = address.startsWith('file://');
  const [lent, setLent] = useState<{ to: string; address: string }>();

  useEffect(() => {
    if (!isFile) return;
    let current = true;
    let url: string | undefined;
    findFile(address).then(
      (file) => {
        if (!current || !file) return;
        url = URL.createObjectURL(file);
        setLent({ to: address, address: url });
      },
      () => undefined,
    );
    return () => {
      current = false;
      if (url) URL.revokeObjectURL(url);
    };
  }, [address, isFile]);

  if (!isFile) return address;
  return lent?.to === address ? lent.address : undefined;
}

export function StoredImage({ uri, ...rest }: StoredImageProps) {
  const shown = useLentAddress(uri);
  return <Image {...rest} source={shown ? { uri: shown } : undefined} />;
}
