import { changed } from './keep';

/** A real camera sees a packet in many pictures, one after another. */
const PICTURES = 3;

const watchers = new Set<(text: string) => void>();

/** For whatever shows what the camera sees. Returns the way to stop. */
export function lookForBarcodes(onBarcode: (text: string) => void): () => void {
  watchers.add(onBarcode);
  changed();
  return () => {
    watchers.delete(onBarcode);
    changed();
  };
}

/** What a person holds in front of the camera. */
export const camera = {
  isLooking: () => watchers.size > 0,
  showBarcode(text: string) {
    for (let picture = 0; picture < PICTURES; picture += 1) {
      for (const watcher of [...watchers]) watcher(text);
    }
  },
};
