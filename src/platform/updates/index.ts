/*
 * Reports which build and update are running, and checks for, downloads and starts newer ones
 * through `expo-updates`. Manifests pass through one tolerant parser. A finished download is
 * remembered at module level, so every adapter created in this process reports the same one.
 */
import { nativeApplicationVersion, nativeBuildVersion } from 'expo-application';
import * as Updates from 'expo-updates';
import { Platform } from 'react-native';
import { z } from 'zod';
import { buildSettings } from '../build-settings';
import type { AppUpdateAdapter, UpdateCandidate } from './types';

/**
 * `catch` makes an empty or mistyped field undefined instead of failing the whole manifest: a
 * version of 7 beside the message "Fixes" still yields the message.
 */
const text = z.string().min(1).optional().catch(undefined);
const manifest = z.object({
  extra: z.object({ expoClient: z.object({ version: text }).optional() }).optional(),
  metadata: z.object({ message: text }).optional(),
});

function candidateOf(found: unknown): UpdateCandidate {
  // If the manifest has another shape altogether, `data` is undefined and the candidate has
  // neither field; it is still a candidate, not null.
  const { data } = manifest.safeParse(found);
  return { version: data?.extra?.expoClient?.version, message: data?.metadata?.message };
}

/** The update that was downloaded in this process. It runs from the next start on. */
let downloaded: UpdateCandidate | null = null;

export const createAppUpdateAdapter = (): AppUpdateAdapter => ({
  async installation() {
    // An embedded launch runs the content that was installed with the build, so it has no update
    // version or id to report.
    const runsDownloaded = Updates.isEnabled && !Updates.isEmbeddedLaunch;
    // The build number comes as text: "42" becomes 42, while null (0 as a number) and "1.2.3"
    // (NaN) both become null.
    return {
      platform: Platform.OS,
      distributionChannel: buildSettings.distributionChannel(),
      nativeVersion: nativeApplicationVersion,
      nativeBuild: Number(nativeBuildVersion) || null,
      contentVersion: runsDownloaded ? (candidateOf(Updates.manifest).version ?? null) : null,
      updateId: runsDownloaded ? Updates.updateId : null,
      runtimeVersion: Updates.runtimeVersion || null,
      supported: Updates.isEnabled,
      downloaded,
    };
  },
  async check() {
    const found = await Updates.checkForUpdateAsync();
    return found.isAvailable ? candidateOf(found.manifest) : null;
  },
  async download() {
    const fetched = await Updates.fetchUpdateAsync();
    // Nothing new was fetched, so an earlier download stays remembered.
    if (!fetched.isNew) return null;
    downloaded = candidateOf(fetched.manifest);
    return downloaded;
  },
  reload: () => Updates.reloadAsync(),
});
