import { Stack, space } from '@/ui';
import { EntryFields } from './entry-fields';
import type { LabUpload } from './use-lab-upload';

type EntryListProps = { upload: LabUpload; focusesNew: boolean };

export function EntryList({ upload, focusesNew }: EntryListProps) {
  const { draft, isSaving, changeEntry, removeEntry } = upload;
  if (draft.entries.length === 0) return null;
  return (
    <Stack gap={space.xl}>
      {draft.entries.map((entry) => (
        <EntryFields
          key={entry.id}
          entry={entry}
          disabled={isSaving}
          autoFocus={focusesNew && entry.value === ''}
          onChange={(texts) => changeEntry(entry.id, texts)}
          onRemove={() => removeEntry(entry.id)}
        />
      ))}
    </Stack>
  );
}
