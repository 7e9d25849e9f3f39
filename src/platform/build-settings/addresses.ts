/** The maker's web site, unless the build's `extra.webOrigin` names another. */
export const WEB_ORIGIN = 'https://ovra.example';

/** How the energy that keeps a weight is worked out, for people to read. */
export const ENERGY_METHOD_URL = 'https://www.fao.org/4/y5686e/y5686e08.htm';

export const API_PATH = '/api/app/v1';

/** The pages that people open outside the application. */
export function pagesUnder(origin: string) {
  return {
    ADMIN_PANEL_URL: `${origin}/admin/login`,
    DATA_DELETION_URL: `${origin}/data-deletion`,
    APK_DOWNLOAD_URL: `${origin}/download/ovra.apk`,
  };
}
