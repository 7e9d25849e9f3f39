/**
 * Waits for a change on the server. If it fails, the server is asked once: the change counts when only its
 * response was lost.
 */
export async function changedAnyway(change: Promise<unknown>, isMade: () => Promise<boolean>) {
  await change.catch(async (failure) => {
    if (!(await isMade())) throw failure;
  });
}
