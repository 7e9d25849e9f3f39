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

const withoutTrailingSlashes = (address: string) => address.trim().replace(/\/+$/, '');

/** Parses `extra` of app.json. Missing and invalid values fall back to their defaults. */
export function readExtra(extra: unknown) {
  const { apiBaseUrl, apiUrl, webOrigin, adminEmail, distributionChannel } = settings.parse(
    extra ?? {},
  );
  return {
    apiBaseUrl: withoutTrailingSlashes(apiBaseUrl ?? '') || null,
    apiUrl: apiUrl ?? null,
    webOrigin: withoutTrailingSlashes(webOrigin ?? '') || null,
    adminEmail: adminEmail?.trim().toLowerCase() || null,
    distributionChannel: distributionChannel || 'apk',
  };
}
