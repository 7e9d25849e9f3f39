/** What becomes of a notification that arrives while the application is open. */
export type InFront = 'rings' | 'listed' | 'hidden';

/** Alarms and reminders come forward; what else is ours waits in the list. */
export function inFront(id: string): InFront {
  if (/^ovra-(sleep-alarm|supplement)-/.test(id)) return 'rings';
  return id.startsWith('ovra-') ? 'listed' : 'hidden';
}
