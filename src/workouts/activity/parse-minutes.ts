const MAX_MINUTES = 600;

/** Null unless the text is a whole number from 1 to the maximum. */
export function parseMinutes(text: string): number | null {
  const typed = text.trim();
  const minutes = /^[0-9]{1,3}$/.test(typed) ? Number(typed) : 0;
  return minutes >= 1 && minutes <= MAX_MINUTES ? minutes : null;
}
