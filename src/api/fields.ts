import { z } from 'zod';

/** A field that the server may omit or send as null; both are read as null. */
export const optionalText = z.string().nullish().default(null);

/**
 * Ids are used as folder names and in URLs. "." and ".." would lead to another folder, and deleting
 * an owner's files would delete those of others.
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
