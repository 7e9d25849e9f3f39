import { logFailure } from '@/platform/log-failure';
import { usageStatistics } from '@/platform/usage-statistics';

/** Android may report a new permission up to a second late. */
const RECHECK_DELAYS_MS = [250, 750];

export type ScreenTimePermission = 'granted' | 'ask' | 'unavailable';

export async function getScreenTimePermission(): Promise<ScreenTimePermission> {
  try {
    const status = await (await usageStatistics.load())?.getStatusAsync();
    return status === 'granted' || status === 'ask' ? status : 'unavailable';
  } catch (reason) {
    logFailure('reading the usage access')(reason);
    return 'unavailable';
  }
}

export async function recheckScreenTimePermission(): Promise<ScreenTimePermission> {
  let permission = await getScreenTimePermission();
  for (const delay of RECHECK_DELAYS_MS) {
    if (permission !== 'ask') break;
    await new Promise((resolve) => setTimeout(resolve, delay));
    permission = await getScreenTimePermission();
  }
  return permission;
}

/** Opens the usage access settings. Resolves with the page that the phone has opened. */
export async function openScreenTimeSettings(): Promise<
  'usage-access' | 'app-details' | 'unavailable'
> {
  try {
    const module = await usageStatistics.load();
    if (!module) return 'unavailable';
    const page = (await module.openUsageAccessSettingsAsync()) ?? 'usage-access';
    return page === 'usage-access' || page === 'app-details' ? page : 'unavailable';
  } catch (reason) {
    logFailure('opening the usage access settings')(reason);
    return 'unavailable';
  }
}

export async function openScreenTimeAppDetails(): Promise<boolean> {
  try {
    const module = await usageStatistics.load();
    await module?.openAppDetailsAsync();
    return module !== null;
  } catch (reason) {
    logFailure("opening the application's details")(reason);
    return false;
  }
}

// Further names, not used yet.
export { getScreenTimePermission as getStatus, openScreenTimeSettings as openUsageAccessSettings };
