const LONGEST_MINUTES = 600;

/** Null unless it is a whole number of minutes that an activity can last. */
export function parseMinutes(text: string): number | null {
  const typed = text.trim();
  const minutes = /^[0-9]{1,3}$/.test(typed) ? Number(typed) : 0;
  return minutes >= 1 && minutes <= LONGEST_MINUTES ? minutes : null;
}
