import type { ReactNode } from 'react';

type BarcodeCameraProps = {
  /**
   * Told of a code's text for as long as the camera sees it, so many times for one packet. Without
   * it the camera only looks.
   */
  onBarcode?: (text: string) => void;
};

/**
 * What the back camera sees, in all of the place around it. The person has to have allowed the
 * camera before. New photographs are taken by `pictures`.
 */
export type BarcodeCameraView = (props: BarcodeCameraProps) => ReactNode;
