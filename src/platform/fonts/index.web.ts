import { Heebo_400Regular } from '@expo-google-fonts/heebo/400Regular';
import { Heebo_500Medium } from '@expo-google-fonts/heebo/500Medium';
import { Heebo_700Bold } from '@expo-google-fonts/heebo/700Bold';
import { Heebo_800ExtraBold } from '@expo-google-fonts/heebo/800ExtraBold';
import { useFonts } from 'expo-font';

/** The built page names them too, and loads them by itself: see tools/build-page.ts. */
const faces = { Heebo_400Regular, Heebo_500Medium, Heebo_700Bold, Heebo_800ExtraBold };

/** True once the faces have loaded or failed: text in another face is better than none. */
export function useFontsSettled(): boolean {
  const [loaded, error] = useFonts(faces);
  return loaded || error !== null;
}
