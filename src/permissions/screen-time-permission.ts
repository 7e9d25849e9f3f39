import { usageStatistics } from '@/platform/usage-statistics';

/** A permission given a moment ago may take a second to show. */
const RECHECKS_MS = [250, 750];

export type ScreenTimePermission = 'granted' | 'ask' | 'unavailable';

export async function getScreenTimePermission(): Promise<ScreenTimePermission> {
  try {
    const status = await (await usageStatistics.load())?.getStatusAsync();
    return status === 'granted' || status === 'ask' ? status : 'unavailable';
  } catch {
    return 'unavailable';
  }
}

export async function recheckScreenTimePermission(): Promise<ScreenTimePermission> {
  let permission = await getScreenTimePermission();
  for (const delay of RECHECKS_MS) {
    if (permission !== 'ask') break;
    await new Promise((resolve) => setTimeout(resolve, delay));
    permission = await getScreenTimePermission();
  }
  return permission;
}

/** Which of the phone's pages opened. */
export async function openScreenTimeSettings(): Promise<
  'usage-access' | 'app-details' | 'unavailable'
> {
  try {
    const module = await usageStatistics.load();
    if (!module) return 'unavailable';
    const page = (await module.openUsageAccessSettingsAsync()) ?? 'usage-access';
    return page === 'usage-access' || page === 'app-details' ? page : 'unavailable';
  } catch {
    return 'unavailable';
  }
}

export async function openScreenTimeAppDetails(): Promise<boolean> {
  try {
    const module = await usageStatistics.load();
    await module?.openAppDetailsAsync();
    return module !== null;
  } catch {
    return false;
  }
}

export { getScreenTimePermission as getStatus, openScreenTimeSettings as openUsageAccessSettings };
