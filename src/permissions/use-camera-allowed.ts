import { runtimePermissions } from '@/platform/runtime-permissions';
import { useAsyncData } from '@/screen/use-async-data';
import { useFocusCount } from '@/screen/use-focus-count';

/** Reads the camera permission again on every return to the screen. Undefined while loading. */
export function useCameraAllowed(): boolean | undefined {
  const { data } = useAsyncData(() => runtimePermissions.read('camera'), [], {
    refreshOn: [useFocusCount()],
  });
  return data?.granted;
}
