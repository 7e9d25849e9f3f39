import { useWindowDimensions } from 'react-native';
import { useTheme } from './theme';

/**
 * The factor of the text sizes in the application's and the phone's settings, limited to `most`.
 * Use it with `allowFontScaling={false}`, for texts with limited space.
 */
export function useTextGrowth(most: number): number {
  const { textScale } = useTheme();
  const { fontScale } = useWindowDimensions();
  return Math.min(most, textScale * fontScale);
}
