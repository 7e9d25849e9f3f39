export type BuildSettings = {
  /** The base of every API call, without a trailing "/". */
  getApiBaseUrl(): string;
  /** The base URL of the AI service. Null: the same as `getApiBaseUrl`; empty: there is no AI service. */
  apiUrl(): string | null;
  /** The account that gets a link to the admin panel, in lower case. */
  adminEmail(): string | null;
  /** "google-play" if the store installs newer releases by itself. */
  distributionChannel(): string;
  /** Such as "1.0.0"; null if the build has none. */
  applicationVersion(): string | null;
  /** Null in a browser. */
  androidApiLevel(): number | null;
  /** The origin of invite links, always https. */
  GROUP_INVITE_ORIGIN: string;
  ENERGY_METHOD_URL: string;
  ADMIN_PANEL_URL: string;
  DATA_DELETION_URL: string;
  APK_DOWNLOAD_URL: string;
};
