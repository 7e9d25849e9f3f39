import { z } from 'zod';

// A month of nights holds thousands of minutes: a schema would keep a phone busy far longer.
export function withNumbers<Field extends string>(...fields: Field[]) {
  return (value: unknown): value is Record<Field, number> =>
    typeof value === 'object' &&
    value !== null &&
    fields.every((field) => typeof Reflect.get(value, field) === 'number');
}

/** A stored list without what cannot be read in it; none at all is an empty one. */
export const listOf = <Item>(isItem: (value: unknown) => value is Item) =>
  z
    .array(z.unknown())
    .catch([])
    .transform((items) => items.filter(isItem));
