import { NightsShown } from '@/sleep/gallery/nights-shown';
import { Gallery } from '@/ui/gallery';

/** The gallery of the component kit, followed by components that belong to a feature. */
export function WholeGallery() {
  return (
    <Gallery>
      <NightsShown />
    </Gallery>
  );
}
