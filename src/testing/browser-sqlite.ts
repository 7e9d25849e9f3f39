/** Outside a browser nothing opens: the store's tests bring a database of their own. */
export async function openDatabaseAsync(): Promise<never> {
  throw new Error('There are no private files here');
}
