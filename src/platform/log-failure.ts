/** The message of a JSON syntax error quotes the text, which may be personal data. */
function describe(reason: unknown): string {
  if (reason instanceof SyntaxError) return reason.name;
  return reason instanceof Error ? `${reason.name}: ${reason.message}` : typeof reason;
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
