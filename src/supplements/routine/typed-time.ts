/** Inserts the colon, which a numeric keypad lacks: "073" becomes "07:3", and "83" becomes "08:3". */
export function insertColon(typed: string) {
  if (!/^\d\d+$/.test(typed)) return typed;
  const hour = typed.slice(0, typed < '3' ? 2 : 1);
  return hour === typed ? typed : `${hour.padStart(2, '0')}:${typed.slice(hour.length)}`;
}
