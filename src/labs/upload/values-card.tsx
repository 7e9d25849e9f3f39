import { useState } from 'react';
import { he } from '@/i18n/he';
import { system } from '@/platform/system';
import { ANALYTE_IDS, ANALYTES } from '@/store/analytes';
import { Card, Chip, Row, Stack, space, TextField, Txt } from '@/ui';
import { EntryList } from './entry-list';
import type { LabUpload } from './use-lab-upload';

/** The report's values, and a search to add more. */
export function ValuesCard({ upload }: { upload: LabUpload }) {
  const { labs } = he;
  const { addAnalyte } = upload;
  const [search, setSearch] = useState('');
  // Focuses the field of a value that was just added, since it appears far below.
  const [hasAdded, setAdded] = useState(false);
  const text = search.trim();
  const found = ANALYTE_IDS.filter(
    (id) => ANALYTES[id].nameHe.includes(text) || id.toLowerCase().includes(text.toLowerCase()),
  );
  return (
    <Card>
      <Stack gap={space.lg}>
        <Stack gap={space.xs}>
          <Txt variant="h3" weight="bold">
            {labs.manualEntry}
          </Txt>
          <Txt variant="bodySm" tone="muted">
            {labs.manualEntryHint}
          </Txt>
        </Stack>
        <TextField
          label={labs.searchAnalyte}
          placeholder={labs.searchAnalyte}
          autoCorrect={false}
          value={search}
          onChangeText={setSearch}
        />
        <Row wrap>
          {found.length === 0 ? <Txt aria-live="polite">{labs.unknownAnalyte}</Txt> : null}
          {found.map((id) => (
            <Chip
              key={id}
              label={ANALYTES[id].nameHe}
              onPress={() => {
                addAnalyte(id);
                system.announce(`${he.foodLibrary.popularAdded}: ${ANALYTES[id].nameHe}`);
                setSearch('');
                setAdded(true);
              }}
            />
          ))}
        </Row>
        <EntryList upload={upload} focusesNew={hasAdded} />
      </Stack>
    </Card>
  );
}
