import { he } from '@/i18n/he';
import { system } from '@/platform/system';
import { Chip, Stack, Txt } from '@/ui';
import { useAction } from './use-action';

/** Asks before something is deleted for good. Resolves with true to delete it. */
export async function confirmsDeletion(name: string, message?: string): Promise<boolean> {
  const { common } = he;
  const answer = await system.ask({
    title: `${common.delete}: ${name}`,
    message,
    buttons: [
      { id: 'keep', label: common.cancel, kind: 'cancel' },
      { id: 'delete', label: common.delete, kind: 'destructive' },
    ],
  });
  return answer === 'delete';
}

type DeleteChipProps = { name: string; onDelete: () => Promise<void> };

/** Deletes one row of a list, after a question. */
export function DeleteChip({ name, onDelete }: DeleteChipProps) {
  const { common, states } = he;
  const deletion = useAction(async () => {
    if (!(await confirmsDeletion(name))) return;
    await onDelete();
    system.announce(`${common.deleted}: ${name}`);
  });
  return (
    <Stack gap={0}>
      <Chip
        tone="danger"
        label={common.delete}
        accessibilityLabel={`${common.delete}: ${name}`}
        onPress={deletion.run}
      />
      {deletion.failure ? (
        <Txt variant="caption" tone="warning" aria-live="polite">
          {states.errorTitle}
        </Txt>
      ) : null}
    </Stack>
  );
}
