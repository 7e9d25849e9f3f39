import { z } from 'zod';

/** A newer release is believed only when it is fetched from the address that the build names. */
export function appUpdateStatus(downloadUrl: string) {
  return z.strictObject({
    latestAndroid: z
      .strictObject({
        version: z.string().regex(/^\d+\.\d+\.\d+$/),
        versionCode: z.int().positive(),
        downloadUrl: z.literal(downloadUrl),
        sizeBytes: z.int().positive(),
        sha256: z.string().regex(/^[a-f0-9]{64}$/),
      })
      .nullable(),
  });
}
export type AppUpdateStatus = z.output<ReturnType<typeof appUpdateStatus>>;
