import { useFonts } from 'expo-font';

/** True once the faces have loaded or failed: text in another face is better than none. */
export function useFontsSettled(faces: Record<string, number | string>): boolean {
  const [loaded, error] = useFonts(faces);
  return loaded || error !== null;
}
