/** JSON.parse quotes the text that it could not read, which may be somebody's data. */
function describe(reason: unknown): string {
  if (reason instanceof SyntaxError) return reason.name;
  return reason instanceof Error ? `${reason.name}: ${reason.message}` : typeof reason;
}

/**
 * Logs a failure that no screen shows: `save().catch(logFailure('saving the alarms'))`. Name what was
 * tried, never anybody's data. Aborted work did not fail, and leaves no trace.
 */
export const logFailure =
  (attempt: string) =>
  (reason: unknown): undefined => {
    if (reason instanceof Error && reason.name === 'AbortError') return;
    console.warn(`[OVRA] ${attempt}: ${describe(reason)}`);
  };
