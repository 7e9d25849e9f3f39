/** Inserts the colon, which a numeric keypad lacks: "073" becomes "07:3", and "83" becomes "8:3". */
export function insertColon(typed: string) {
  if (!/^\d\d+$/.test(typed)) return typed;
  const hour = typed.slice(0, Number(typed.slice(0, 2)) < 24 ? 2 : 1);
  return hour === typed ? typed : `${hour}:${typed.slice(hour.length)}`;
}
