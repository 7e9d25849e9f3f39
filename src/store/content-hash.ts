/** JSON text with sorted member names: equal content gives equal text. */
export function stableStringify(value: unknown): string {
  if (Array.isArray(value)) return `[${Array.from(value, stableStringify).join(',')}]`;
  if (typeof value !== 'object' || value === null) return JSON.stringify(value) ?? 'null';
  const members = Object.entries(value)
    .sort(([a], [b]) => (a < b ? -1 : 1))
    .map(([name, member]) => `${JSON.stringify(name)}:${stableStringify(member)}`);
  return `{${members.join(',')}}`;
}

/** FNV-1a over 16-bit code units: the same number for the same text on every phone. */
export function hashText(text: string): number {
  let hash = 2166136261;
  for (let index = 0; index < text.length; index += 1) {
    hash = Math.imul(hash ^ text.charCodeAt(index), 16777619);
  }
  return hash >>> 0;
}

/** Eight hexadecimal digits. */
export function contentHash(value: unknown): string {
  return hashText(stableStringify(value)).toString(16).padStart(8, '0');
}
