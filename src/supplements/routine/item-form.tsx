import { useState } from 'react';
import { he } from '@/i18n/he';
import type { SupplementRow } from '@/store/tables/supplements';
import { Banner, Card, Chip, Row, Stack, space, TextField, Txt, useFocusOnMount } from '@/ui';
import { findSupplements } from '../catalogue';
import type { SupplementKind, SupplementReminder } from '../reminder-rules';
import { SUPPLEMENT_REMINDER_DAYS } from '../reminder-rules';
import { LabelledGroup } from './labelled-group';
import { ReminderEditor } from './reminder-editor';
import { FORM, type Routine } from './use-routine';

const MAX_SUGGESTIONS = 8;

/** The first reminder of an older item, of which only a part of the day may be known. */
const reminderFor = ({ id, timingKey }: SupplementRow): SupplementReminder => ({
  supplementId: id,
  enabled: false,
  weekdays: SUPPLEMENT_REMINDER_DAYS,
  times: [timingKey === 'evening' ? '20:00' : '08:00'],
  frequency: 'daily',
});

type ItemFormProps = { item: SupplementRow | null; routine: Routine };

/** Adds an item to the routine, or changes one, together with its reminder. */
export function ItemForm({ item, routine }: ItemFormProps) {
  const { supplements } = he;
  const stored = routine.day?.reminders.find(({ supplementId }) => supplementId === item?.id);
  const [name, setName] = useState(item?.name ?? '');
  const [instruction, setInstruction] = useState(item?.instruction ?? '');
  const [kind, setKind] = useState<SupplementKind>(stored?.kind ?? 'supplement');
  const { outcome } = routine;
  const heading = useFocusOnMount();
  return (
    <Stack gap={space.lg}>
      <Card>
        <Stack gap={space.lg}>
          <Txt ref={heading} variant="h2" weight="bold">
            {item ? supplements.editTitle : supplements.add}
          </Txt>
          <LabelledGroup label={supplements.kindLabel}>
            <Row wrap>
              <Chip
                label={supplements.supplementKind}
                selected={kind === 'supplement'}
                onPress={() => setKind('supplement')}
              />
              <Chip
                label={supplements.medicationKind}
                selected={kind === 'medication'}
                onPress={() => setKind('medication')}
              />
            </Row>
          </LabelledGroup>
          <LabelledGroup label={supplements.nameLabel}>
            <TextField
              label={supplements.nameLabel}
              placeholder={
                kind === 'medication' ? supplements.medicationName : supplements.searchCatalog
              }
              value={name}
              onChangeText={setName}
              maxLength={80}
            />
            {kind === 'supplement' ? (
              <Row wrap>
                {findSupplements(name)
                  .slice(0, MAX_SUGGESTIONS)
                  .map((known) => (
                    <Chip
                      key={known}
                      label={known}
                      selected={known === name}
                      onPress={() => setName(known)}
                    />
                  ))}
              </Row>
            ) : null}
          </LabelledGroup>
          <LabelledGroup label={supplements.instructionLabel}>
            <TextField
              label={supplements.instructionLabel}
              placeholder={supplements.instructionPlaceholder}
              value={instruction}
              onChangeText={setInstruction}
              maxLength={160}
              multiline
              style={{ paddingVertical: space.md }}
            />
          </LabelledGroup>
        </Stack>
      </Card>
      <ReminderEditor
        supplementId={item?.id ?? 'new'}
        initial={stored ?? (item && reminderFor(item))}
        kind={kind}
        saveDisabled={name.trim() === '' || routine.busy !== null}
        onSave={(reminder) => routine.save({ item, name, instruction, reminder })}
        onCancel={routine.closeEditor}
      >
        {outcome?.target === FORM && outcome.failure ? (
          <Banner tone="danger" title={outcome.failure} />
        ) : null}
      </ReminderEditor>
    </Stack>
  );
}
