import { z } from 'zod';

/** A cheap type guard: a zod schema is too slow for the thousands of minutes in a month of nights. */
export function hasNumbers<Field extends string>(...fields: Field[]) {
  return (value: unknown): value is Record<Field, number> =>
    typeof value === 'object' &&
    value !== null &&
    fields.every((field) => typeof Reflect.get(value, field) === 'number');
}

/** Drops the items that fail the guard. Anything but a list reads as an empty one. */
export const lenientList = <Item>(isItem: (value: unknown) => value is Item) =>
  z
    .custom<unknown[]>(Array.isArray)
    .catch([])
    .transform((items) => items.filter(isItem));
