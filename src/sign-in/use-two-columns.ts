import { useWindowDimensions } from 'react-native';
import { useTheme } from '@/ui';

/** Whether the window is wide enough for two columns, at the current text size. */
export function useTwoColumns(): boolean {
  const { width } = useWindowDimensions();
  const { textScale } = useTheme();
  return width >= 840 && textScale <= 1.15;
}
