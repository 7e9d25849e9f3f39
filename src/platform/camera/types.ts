import type { ReactNode } from 'react';

type BarcodeCameraProps = {
  /** Called repeatedly while a barcode is in view. Without it, only the picture is shown. */
  onBarcode?: (text: string) => void;
};

/**
 * Fills its parent with the back camera's picture, and reads barcodes. Needs the permission "camera".
 * Photos are taken by `pictures`.
 */
export type BarcodeCameraView = (props: BarcodeCameraProps) => ReactNode;
