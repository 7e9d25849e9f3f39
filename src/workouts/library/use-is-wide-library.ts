import { useWindowDimensions } from 'react-native';
import { space } from '@/ui';

const WIDE = 720;

/** Whether the library uses its wide layout, with twice as many cards and tiles in a row. */
export function useIsWideLibrary(): boolean {
  return useWindowDimensions().width - 2 * space.lg >= WIDE;
}
