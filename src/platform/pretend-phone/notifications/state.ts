import { z } from 'zod';
import { persistentState } from '../persistent-state';

const content = z.object({
  title: z.string(),
  body: z.string(),
  channelId: z.string(),
  data: z.record(z.string(), z.unknown()).optional(),
  categoryId: z.string().optional(),
  sticky: z.boolean().optional(),
  staysAfterTap: z.boolean().optional(),
});

const scheduled = z.object({
  id: z.string(),
  content,
  dueAt: z.number(),
  repeats: z
    .object({ hour: z.number(), minute: z.number(), weekday: z.number().optional() })
    .nullable(),
});

const presented = z.object({ id: z.string(), content, deliveredAt: z.number() });

const channel = z.object({
  id: z.string(),
  name: z.string(),
  importance: z.enum(['none', 'min', 'low', 'default', 'high', 'max']),
  sound: z.string().nullable(),
  /** Blocked in the phone's settings, which the application can't undo. */
  blocked: z.boolean(),
});

const button = z.object({ id: z.string(), title: z.string(), opensApp: z.boolean() });

const all = z.object({
  scheduled: z.array(scheduled),
  presented: z.array(presented),
  channels: z.array(channel),
  categories: z.record(z.string(), z.array(button)),
});

export const asScheduled = (entry: unknown) => scheduled.parse(entry);
export type Scheduled = z.infer<typeof scheduled>;
export type Presented = z.infer<typeof presented>;
type State = z.infer<typeof all>;

const stored = persistentState('notifications', all, {
  scheduled: [],
  presented: [],
  channels: [],
  categories: {},
});

export const read = stored.get;

export function change(patch: Partial<State>) {
  stored.set({ ...stored.get(), ...patch });
}

type Entry = { id: string };

export const without = <T extends Entry>(entries: readonly T[], id: string): T[] =>
  entries.filter((entry) => entry.id !== id);

/** Replaces an entry with the same id. */
export const withEntry = <T extends Entry>(entries: readonly T[], entry: T): T[] => [
  ...without(entries, entry.id),
  entry,
];
