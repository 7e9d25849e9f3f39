/** The website, unless the build configures another one as `extra.webOrigin`. */
export const WEB_ORIGIN = 'https://ovra.example';

/** Explains how the energy requirement is calculated. */
export const ENERGY_METHOD_URL = 'https://www.fao.org/4/y5686e/y5686e08.htm';

export const API_PATH = '/api/app/v1';

/** Pages of the website that the application links to. */
export function pagesUnder(origin: string) {
  return {
    ADMIN_PANEL_URL: `${origin}/admin/login`,
    DATA_DELETION_URL: `${origin}/data-deletion`,
    APK_DOWNLOAD_URL: `${origin}/download/ovra.apk`,
  };
}
