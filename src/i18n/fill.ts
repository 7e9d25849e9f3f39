/** Puts values into a text's "{places}"; a place without a value becomes empty. */
export function fill(text: string, values: Record<string, string | number>): string {
  return text.replace(/\{(\w+)\}/g, (_, place: string) => String(values[place] ?? ''));
}
