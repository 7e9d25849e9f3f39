import { Heebo_400Regular } from '@expo-google-fonts/heebo/400Regular';
import { Heebo_500Medium } from '@expo-google-fonts/heebo/500Medium';
import { Heebo_700Bold } from '@expo-google-fonts/heebo/700Bold';
import { Heebo_800ExtraBold } from '@expo-google-fonts/heebo/800ExtraBold';
import { useFonts } from '@expo-google-fonts/heebo/useFonts';

const FACES = { Heebo_400Regular, Heebo_500Medium, Heebo_700Bold, Heebo_800ExtraBold };

/** True once the theme's faces are loaded, or cannot be: text in another font is better than none. */
export function useFontsSettled(): boolean {
  const [loaded, error] = useFonts(FACES);
  return loaded || Boolean(error);
}
