import { notifyChange } from './persistent-state';

/** A real camera reports the same barcode in several consecutive frames. */
const FRAMES = 3;

const listeners = new Set<(text: string) => void>();

/** Calls the listener for each barcode that is shown. Returns the unsubscriber. */
export function listenForBarcodes(listener: (text: string) => void): () => void {
  listeners.add(listener);
  notifyChange();
  return () => {
    listeners.delete(listener);
    notifyChange();
  };
}

/** Shows barcodes to the camera. */
export const camera = {
  isLooking: () => listeners.size > 0,
  showBarcode(text: string) {
    for (let frame = 0; frame < FRAMES; frame += 1) {
      for (const listener of [...listeners]) listener(text);
    }
  },
};
