declare module '*.wav' {
  /** A number on the phone and an address in the browser; the player takes either. */
  const source: number | string;
  export default source;
}
