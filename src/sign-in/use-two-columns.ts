import { useWindowDimensions } from 'react-native';
import { useTheme } from '@/ui';

/** Whether there is room for two columns of comfortable text. */
export function useTwoColumns(): boolean {
  const { width } = useWindowDimensions();
  const { textScale } = useTheme();
  return width >= 840 && textScale <= 1.15;
}
