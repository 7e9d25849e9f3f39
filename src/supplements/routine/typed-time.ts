/** A keypad of digits has no colon. What is no hour with its second digit has only one. */
export function withColon(typed: string) {
  if (!/^\d\d+$/.test(typed)) return typed;
  const hour = typed.slice(0, Number(typed.slice(0, 2)) < 24 ? 2 : 1);
  return hour === typed ? typed : `${hour}:${typed.slice(hour.length)}`;
}

/** "8" and "8:30" are clear enough; whatever is not stays as it was typed. */
export const wholeTime = (typed: string) =>
  typed
    .trim()
    .replace(/^\d\d?$/, '$&:00')
    .replace(
      /^(\d\d?)[:.](\d\d)$/,
      (_, hour: string, minute) => `${hour.padStart(2, '0')}:${minute}`,
    );
