/** A route parameter as text; empty when it is missing or occurs more than once. */
export function textParam(parameter: string | string[] | undefined): string {
  return typeof parameter === 'string' ? parameter : '';
}
