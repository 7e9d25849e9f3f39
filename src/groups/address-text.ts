/** A part of the address; one that is missing or came twice is worth nothing. */
export function addressText(parameter: string | string[] | undefined): string {
  return typeof parameter === 'string' ? parameter : '';
}
