import { NightsShown } from '@/sleep/gallery/nights-shown';
import { Gallery } from '@/ui/gallery';

/** The component kit, and after it what features draw themselves. */
export function WholeGallery() {
  return (
    <Gallery>
      <NightsShown />
    </Gallery>
  );
}
