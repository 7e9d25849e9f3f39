import { HOUR_MS } from '@/platform/time-units';
import { foregroundPresentation } from '../../notifications/foreground-presentation';
import { alarmOf, extendsEarlyRing, isSilenced, ringFor } from '../alarm-ring';
import { application } from '../app-state';
import { readPermission } from '../permissions';
import { onReset } from '../persistent-state';
import { nextTime } from './next-time';
import { change, type Presented, read, type Scheduled, withEntry, without } from './state';

/** Android reports none of these reasons to the application. */
function mayShow({ id, content }: Presented, inFront: boolean): boolean {
  if (readPermission('notifications') !== 'granted') return false;
  const channel = read().channels.find((channel) => channel.id === content.channelId);
  if (channel?.blocked || channel?.importance === 'none') return false;
  return !inFront || foregroundPresentation(id) !== 'hidden';
}

export function present(entry: Presented, inFront = application.isInFront()): boolean {
  const isShown = mayShow(entry, inFront);
  if (isShown) change({ presented: withEntry(read().presented, entry) });
  return isShown;
}

/**
 * Shows a scheduled notification, and schedules its next occurrence if it repeats. As on Android, only
 * that one follows a change of the time zone.
 */
function deliver({ id, content, repeats, dueAt }: Scheduled, inFront: boolean) {
  const following = (moment: number) =>
    repeats ? nextTime(repeats, new Date(moment)).getTime() : Infinity;
  // Only the latest occurrence is shown of those that came due while the page was closed.
  let deliveredAt = dueAt;
  while (following(deliveredAt) <= Date.now()) deliveredAt = following(deliveredAt);

  const next = following(deliveredAt);
  const others = without(read().scheduled, id);
  change({
    scheduled: next < Infinity ? [...others, { id, content, repeats, dueAt: next }] : others,
  });
  // Alarms can't be swiped away.
  const sticky = content.sticky || alarmOf(content.data) !== null;
  const entry = { id, content: { ...content, sticky }, deliveredAt };
  if (!isSilenced(entry) && !extendsEarlyRing(entry) && present(entry, inFront)) ringFor(entry);
}

/** Browsers limit a timer to 24 days. */
const MAX_DELAY_MS = HOUR_MS;

let timer: ReturnType<typeof setTimeout> | undefined;
onReset(() => clearTimeout(timer));

/** Delivers what is due, and sets a timer for the next. Call it after every change of the schedule. */
export function deliverDue(inFront = application.isInFront()) {
  clearTimeout(timer);
  const now = Date.now();
  for (const entry of read().scheduled) if (entry.dueAt <= now) deliver(entry, inFront);
  const next = Math.min(...read().scheduled.map((entry) => entry.dueAt));
  if (next < Infinity) timer = setTimeout(deliverDue, Math.min(next - now, MAX_DELAY_MS));
}

/** Delivers a scheduled notification early. */
export function deliverNow(id: string) {
  const entry = read().scheduled.find((entry) => entry.id === id);
  if (entry) deliver({ ...entry, dueAt: Date.now() }, application.isInFront());
  deliverDue();
}
