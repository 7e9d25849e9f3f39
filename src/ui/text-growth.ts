import { useWindowDimensions } from 'react-native';
import { useTheme } from './theme';

/**
 * How much larger than drawn a text stands, by the settings of the application and of the phone,
 * where there is room for no more than `most`. The text itself then says `allowFontScaling={false}`.
 */
export function useTextGrowth(most: number): number {
  const { textScale } = useTheme();
  const { fontScale } = useWindowDimensions();
  return Math.min(most, textScale * fontScale);
}
