import type { AlarmDraft } from '../alarm-draft';

let draft: AlarmDraft | null = null;
const listeners = new Set<() => void>();

/**
 * The alarm that is being edited. Whoever leaves the screen, maybe by a stray press, finds it as it
 * was, on whichever screen shows the alarms next.
 */
export const openDraft = {
  get: () => draft,
  set(next: AlarmDraft | null) {
    draft = next;
    for (const listener of [...listeners]) listener();
  },
  subscribe(listener: () => void) {
    listeners.add(listener);
    return () => listeners.delete(listener);
  },
};
