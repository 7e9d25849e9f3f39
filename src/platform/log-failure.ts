/** The messages of these errors quote what could not be read, which may be personal data. */
const QUOTING = ['SyntaxError', 'ZodError'];

function describe(reason: unknown): string {
  if (!(reason instanceof Error)) return typeof reason;
  return QUOTING.includes(reason.name) ? reason.name : `${reason.name}: ${reason.message}`;
}

/**
 * Logs a failure that no screen shows: `save().catch(logFailure('saving the alarms'))`. Name what was
 * tried, without personal data. Aborted work is not logged.
 */
export const logFailure =
  (attempt: string) =>
  (reason: unknown): undefined => {
    if (reason instanceof Error && reason.name === 'AbortError') return;
    console.warn(`[OVRA] ${attempt}: ${describe(reason)}`);
  };
