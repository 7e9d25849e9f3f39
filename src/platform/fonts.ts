/** The fonts are part of the Android build (`expo-font` in app.json), so they need no loading. */
export const useFontsSettled = () => true;
