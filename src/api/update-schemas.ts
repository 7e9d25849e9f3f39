import { z } from 'zod';

/** Accepts a release only from the download address that is set in the build. */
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
