import { runtimePermissions } from '@/platform/runtime-permissions';
import { useAsyncData } from '@/screen/use-async-data';
import { useFocusCount } from '@/screen/use-focus-count';

/** Read again whenever somebody comes back, perhaps from allowing it. Undefined until it is known. */
export function useCameraAllowed(): boolean | undefined {
  const { data } = useAsyncData(() => runtimePermissions.read('camera'), [], [useFocusCount()]);
  return data?.granted;
}
