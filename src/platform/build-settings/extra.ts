import { z } from 'zod';

const text = z.string().optional().catch(undefined);
const settings = z
  .object({
    apiBaseUrl: text,
    apiUrl: text,
    webOrigin: text,
    adminEmail: text,
    distributionChannel: text,
  })
  .catch({});

const withoutClosingSlashes = (address: string) => address.trim().replace(/\/+$/, '');

/** What the build's configuration says under `extra`; whatever is missing or unusable is left out. */
export function readExtra(extra: unknown) {
  const { apiBaseUrl, apiUrl, webOrigin, adminEmail, distributionChannel } = settings.parse(
    extra ?? {},
  );
  return {
    apiBaseUrl: withoutClosingSlashes(apiBaseUrl ?? '') || null,
    apiUrl: apiUrl ?? null,
    webOrigin: withoutClosingSlashes(webOrigin ?? '') || null,
    adminEmail: adminEmail?.trim().toLowerCase() || null,
    distributionChannel: distributionChannel || 'apk',
  };
}
