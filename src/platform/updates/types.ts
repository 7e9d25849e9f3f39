/** An over-the-air update: newer JavaScript and assets for the same native build. */
export type UpdateCandidate = { version?: string; message?: string };

export type UpdateInstallation = {
  platform: string;
  /** "google-play" if the store installs newer releases by itself. */
  distributionChannel: string;
  nativeVersion: string | null;
  nativeBuild: number | null;
  /** The version of the running update; null while the installed content runs. */
  contentVersion: string | null;
  updateId: string | null;
  /** An update must have the same runtime version. */
  runtimeVersion: string | null;
  /** Whether this installation can receive updates. */
  supported: boolean;
  /** Downloaded, and applied at the next start. */
  downloaded: UpdateCandidate | null;
};

export type AppUpdateAdapter = {
  installation(): Promise<UpdateInstallation>;
  /** The available update, or null. */
  check(): Promise<UpdateCandidate | null>;
  /** Null if there was nothing to download. */
  download(): Promise<UpdateCandidate | null>;
  /** Restarts the application with the downloaded update. */
  reload(): Promise<void>;
};
