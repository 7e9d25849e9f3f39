import type { Page } from 'playwright-core';

type Format = { type: 'image/png' | 'image/webp' | 'image/jpeg'; quality?: number };

/** SVG documents over each other, as one picture file. */
export async function picture(
  page: Page,
  layers: readonly string[],
  format: Format,
): Promise<Buffer> {
  const address = await page.evaluate(
    async ({ layers, format }) => {
      // The lowest layer stays in the page: all frames of a clip stand on the same one.
      const kept = document.querySelector('canvas') ?? document.createElement('canvas');
      const ready = kept.title === layers[0];
      const images = await Promise.all(
        layers.slice(ready ? 1 : 0).map(async (svg) => {
          const image = new Image();
          image.src = `data:image/svg+xml,${encodeURIComponent(svg)}`;
          await image.decode();
          return image;
        }),
      );
      const ground = ready ? undefined : images.shift();
      if (ground) {
        kept.width = ground.width;
        kept.height = ground.height;
        kept.title = layers[0] ?? '';
        kept.getContext('2d', { willReadFrequently: true })?.drawImage(ground, 0, 0);
        document.body.append(kept);
      }
      const canvas = document.createElement('canvas');
      canvas.width = kept.width;
      canvas.height = kept.height;
      const context = canvas.getContext('2d', { willReadFrequently: true });
      for (const layer of [kept, ...images]) context?.drawImage(layer, 0, 0);
      return canvas.toDataURL(format.type, format.quality);
    },
    { layers, format },
  );
  return Buffer.from(address.slice(address.indexOf(',') + 1), 'base64');
}
