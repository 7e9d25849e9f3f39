import { Heebo_400Regular } from '@expo-google-fonts/heebo/400Regular';
import { Heebo_500Medium } from '@expo-google-fonts/heebo/500Medium';
import { Heebo_700Bold } from '@expo-google-fonts/heebo/700Bold';
import { Heebo_800ExtraBold } from '@expo-google-fonts/heebo/800ExtraBold';
import { useFonts } from 'expo-font';

/** tools/preload.ts declares the same fonts in the page, so that they load before the scripts. */
const fonts = { Heebo_400Regular, Heebo_500Medium, Heebo_700Bold, Heebo_800ExtraBold };

/** True once the fonts have loaded or failed to: text in a fallback font is better than none. */
export function useFontsSettled(): boolean {
  const [loaded, error] = useFonts(fonts);
  return loaded || error !== null;
}
