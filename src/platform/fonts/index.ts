/** The phone's build carries the faces (see `expo-font` in app.json): they are there at once. */
export const useFontsSettled = () => true;
