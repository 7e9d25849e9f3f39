import { z } from 'zod';

/** What the server may leave out or send as null reads the same either way. */
export const optionalText = z.string().nullish().default(null);

/**
 * Ids name folders here and stand in addresses, where one or two points lead somewhere else: to
 * what others keep, when such a folder is deleted.
 */
export const isId = (text: string | null | undefined): text is string =>
  Boolean(text) && text !== '.' && text !== '..';

export const optionalNumber = z.number().nullish().default(null);

export const optionalFlag = z
  .boolean()
  .nullish()
  .transform((flag) => flag ?? false);

export function optionalList<Item extends z.ZodType>(item: Item) {
  return z
    .array(item)
    .nullish()
    .transform((items) => items ?? []);
}
