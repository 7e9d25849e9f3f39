/*
 * Offers packaged foods as buttons that hand their barcode to the pretend camera. It renders
 * nothing unless the camera is looking for one.
 */
import { foods } from '@server/fixtures/foods';
import type { PretendPhone } from '@/platform/pretend-phone';

/**
 * A barcode consists of digits only, so foods with any other kind of code are left out.
 */
const packets = foods.filter(({ code }) => /^\d+$/.test(code));

/** Barcodes to show to the camera while the application is scanning. */
export function Camera({ camera }: { camera: PretendPhone['camera'] }) {
  if (!camera.isLooking()) return null;
  return (
    <section>
      <h2>מול המצלמה</h2>
      <div className="card entries">
        {packets.map(({ code, name, brand }) => (
          <button
            key={code}
            type="button"
            className="quiet"
            onClick={() => camera.showBarcode(code)}
          >
            {name}, {brand}
          </button>
        ))}
      </div>
    </section>
  );
}
