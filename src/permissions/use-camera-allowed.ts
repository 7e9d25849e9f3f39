import { runtimePermissions } from '@/platform/runtime-permissions';
import { useAsyncData } from '@/screen/use-async-data';
import { useVisit } from '@/screen/use-visit';

/** Read again whenever somebody comes back, perhaps from allowing it. Undefined until it is known. */
export function useCameraAllowed(): boolean | undefined {
  const { data } = useAsyncData(() => runtimePermissions.read('camera'), [], [useVisit()]);
  return data?.granted;
}
