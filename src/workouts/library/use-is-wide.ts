import { useWindowDimensions } from 'react-native';
import { space } from '@/ui';

const WIDE = 720;

/** Whether a screen's content has room for twice as much side by side. */
export function useIsWide(): boolean {
  return useWindowDimensions().width - 2 * space.lg >= WIDE;
}
