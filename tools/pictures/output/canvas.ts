import type { Page } from 'playwright-core';

type Format = { type: 'image/png' | 'image/webp' | 'image/jpeg'; quality?: number };

/** Renders SVG documents on top of each other into one picture file. */
export async function picture(
  page: Page,
  layers: readonly string[],
  format: Format,
): Promise<Buffer> {
  const address = await page.evaluate(
    async ({ layers, format }) => {
      // The lowest layer is cached in the page, since all frames of a clip share it.
      const background = document.querySelector('canvas') ?? document.createElement('canvas');
      const isCached = background.title === layers[0];
      const images = await Promise.all(
        layers.slice(isCached ? 1 : 0).map(async (svg) => {
          const image = new Image();
          image.src = `data:image/svg+xml,${encodeURIComponent(svg)}`;
          await image.decode();
          return image;
        }),
      );
      const lowest = isCached ? undefined : images.shift();
      if (lowest) {
        background.width = lowest.width;
        background.height = lowest.height;
        background.title = layers[0] ?? '';
        background.getContext('2d', { willReadFrequently: true })?.drawImage(lowest, 0, 0);
        document.body.append(background);
      }
      const canvas = document.createElement('canvas');
      canvas.width = background.width;
      canvas.height = background.height;
      const context = canvas.getContext('2d', { willReadFrequently: true });
      for (const layer of [background, ...images]) context?.drawImage(layer, 0, 0);
      return canvas.toDataURL(format.type, format.quality);
    },
    { layers, format },
  );
  return Buffer.from(address.slice(address.indexOf(',') + 1), 'base64');
}
