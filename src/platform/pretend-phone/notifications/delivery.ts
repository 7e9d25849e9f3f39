import { inFront as whatHappensInFront } from '../../notifications/in-front';
import { alarmOf, isSilenced, ringFor, takesOver } from '../alarm-ring';
import { application } from '../app-state';
import { onReset } from '../keep';
import { readPermission } from '../permissions';
import { nextTime } from './next-time';
import { change, type Presented, read, type Scheduled, withEntry, without } from './state';

/** Each of these can keep an entry from the tray. Android does not report it. */
function mayShow({ id, content }: Presented, inFront: boolean): boolean {
  if (readPermission('notifications') !== 'granted') return false;
  const channel = read().channels.find((channel) => channel.id === content.channelId);
  if (channel?.blocked || channel?.importance === 'none') return false;
  return !inFront || whatHappensInFront(id) !== 'hidden';
}

export function present(entry: Presented, inFront = application.isInFront()): boolean {
  const isShown = mayShow(entry, inFront);
  if (isShown) change({ presented: withEntry(read().presented, entry) });
  return isShown;
}

/**
 * Shows a scheduled entry, and puts it back when it repeats. As on Android, it follows the clock of
 * another time zone only from then on.
 */
function deliver({ id, content, repeats, dueAt }: Scheduled, inFront: boolean) {
  const following = (moment: number) =>
    repeats ? nextTime(repeats, new Date(moment)).getTime() : Infinity;
  // Of what was missed while the page was closed, only the latest is left in a tray.
  let deliveredAt = dueAt;
  while (following(deliveredAt) <= Date.now()) deliveredAt = following(deliveredAt);

  const next = following(deliveredAt);
  const others = without(read().scheduled, id);
  change({
    scheduled: next < Infinity ? [...others, { id, content, repeats, dueAt: next }] : others,
  });
  // An alarm is answered, not swiped away.
  const sticky = content.sticky || alarmOf(content.data) !== null;
  const entry = { id, content: { ...content, sticky }, deliveredAt };
  if (!isSilenced(entry) && !takesOver(entry) && present(entry, inFront)) ringFor(entry);
}

/** Browsers cannot wait longer than 24 days. */
const LONGEST_WAIT_MS = 3_600_000;

let timer: ReturnType<typeof setTimeout> | undefined;
onReset(() => clearTimeout(timer));

/** Delivers what is due and waits for what comes next; call after every change of the schedule. */
export function keepTime(inFront = application.isInFront()) {
  clearTimeout(timer);
  const now = Date.now();
  for (const entry of read().scheduled) if (entry.dueAt <= now) deliver(entry, inFront);
  const next = Math.min(...read().scheduled.map((entry) => entry.dueAt));
  if (next < Infinity) timer = setTimeout(keepTime, Math.min(next - now, LONGEST_WAIT_MS));
}

/** Delivers one entry before its time. */
export function deliverNow(id: string) {
  const entry = read().scheduled.find((entry) => entry.id === id);
  if (entry) deliver({ ...entry, dueAt: Date.now() }, application.isInFront());
  keepTime();
}
