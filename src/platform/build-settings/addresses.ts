/** The maker's web site, unless the build's `extra.webOrigin` names another. */
export const WEB_ORIGIN = 'https://ovra.example';

/** What science knows about how much energy keeps a weight or changes it, for people to read. */
export const ENERGY_METHOD_URL = 'https://www.niddk.nih.gov/bwp';

export const API_PATH = '/api/app/v1';

/** The pages that people open outside the application. */
export function pagesUnder(origin: string) {
  return {
    ADMIN_PANEL_URL: `${origin}/admin/login`,
    DATA_DELETION_URL: `${origin}/data-deletion`,
    APK_DOWNLOAD_URL: `${origin}/download/ovra.apk`,
  };
}
