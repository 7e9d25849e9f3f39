/** What becomes of a notification that arrives while the application is open. */
export type InFront = 'rings' | 'listed' | 'hidden';

/** `ringsInFront` comes with the notification. Those that an older version has planned lack it. */
export function inFront(id: string, ringsInFront: unknown): InFront {
  if (ringsInFront !== undefined) return ringsInFront ? 'rings' : 'listed';
  if (/^ovra-(sleep-alarm|supplement)-/.test(id)) return 'rings';
  return id.startsWith('ovra-') ? 'listed' : 'hidden';
}
