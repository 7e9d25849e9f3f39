export type BuildSettings = {
  /** Where every call to the server begins, without a closing "/". Asked afresh for each request. */
  getApiBaseUrl(): string;
  /** Where the AI service's calls begin. Null: the build names none; empty: there is no service. */
  apiUrl(): string | null;
  /** Whose account is offered the server's own pages, in lower case; null for nobody's. */
  adminEmail(): string | null;
  /** How people get this build: "google-play" brings them newer ones by itself. */
  distributionChannel(): string;
  /** As people read it, "1.0.0"; null when the build does not say. */
  applicationVersion(): string | null;
  /** Null where there is no Android. */
  androidApiLevel(): number | null;
  /** Whether this runs in a browser, beside a pretend phone. */
  runsInWebPage: boolean;
  /** Scheme and host of invite links, always https. */
  GROUP_INVITE_ORIGIN: string;
  ENERGY_METHOD_URL: string;
  ADMIN_PANEL_URL: string;
  DATA_DELETION_URL: string;
  APK_DOWNLOAD_URL: string;
};
