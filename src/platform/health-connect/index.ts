import { TurboModuleRegistry } from 'react-native';
import type { HealthConnect, HealthConnectClient, HealthPermission } from './types';

type Library = typeof import('react-native-health-connect');

const permissions: readonly HealthPermission[] = ['Steps', 'BackgroundAccessPermission'];

/**
 * Android takes the permissions away only when the application closes. Whoever disconnected must
 * not be read until then either.
 */
let revoked = false;

const readable = (granted: readonly { accessType: string; recordType: string }[]) =>
  permissions.filter((permission) =>
    granted.some(
      ({ accessType, recordType }) => accessType === 'read' && recordType === permission,
    ),
  );

function clientOf(library: Library): HealthConnectClient {
  async function ready(): Promise<Library> {
    await library.initialize();
    return library;
  }

  return {
    isInstalled: async () =>
      (await library.getSdkStatus()) === library.SdkAvailabilityStatus.SDK_AVAILABLE,
    async grantedPermissions() {
      const granted = await (await ready()).getGrantedPermissions();
      return revoked ? [] : readable(granted);
    },
    async requestPermissions() {
      const reading = { accessType: 'read', recordType: 'Steps' } as const;
      const granted = readable(await (await ready()).requestPermission([reading]));
      if (granted.length > 0) revoked = false;
      return granted;
    },
    async countSteps({ start, end }) {
      if (revoked) throw new Error('The access to Health Connect was given back');
      const { COUNT_TOTAL, dataOrigins } = await (await ready()).aggregateRecord({
        recordType: 'Steps',
        timeRangeFilter: {
          operator: 'between',
          startTime: start.toISOString(),
          endTime: end.toISOString(),
        },
      });
      return { count: COUNT_TOTAL, origins: dataOrigins };
    },
    async revokePermissions() {
      await (await ready()).revokeAllPermissions();
      revoked = true;
    },
  };
}

export const healthConnect: HealthConnect = {
  async load() {
    // The library itself loads in any build, and fails only when it is used.
    if (!TurboModuleRegistry.get('HealthConnect')) return null;
    return clientOf(await import('react-native-health-connect'));
  },
};
