/** Newer content of the application: its screens and texts, without its native parts. */
export type UpdateCandidate = { version?: string; message?: string };

export type UpdateInstallation = {
  platform: string;
  /** "google-play" where the store brings newer releases. */
  distributionChannel: string;
  nativeVersion: string | null;
  nativeBuild: number | null;
  /** Of downloaded content that runs; null while the content that was installed does. */
  contentVersion: string | null;
  updateId: string | null;
  /** What newer content has to fit. */
  runtimeVersion: string | null;
  /** Whether this installation can take newer content at all. */
  supported: boolean;
  /** It runs from the next start on. */
  downloaded: UpdateCandidate | null;
};

export type AppUpdateAdapter = {
  installation(): Promise<UpdateInstallation>;
  /** Newer content that fits, or null. */
  check(): Promise<UpdateCandidate | null>;
  /** Null when there was nothing to download. */
  download(): Promise<UpdateCandidate | null>;
  /** Starts the application again, with what was downloaded. */
  reload(): Promise<void>;
};
