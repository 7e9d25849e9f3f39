import type { PropsWithChildren } from 'react';
import { he } from '@/i18n/he';
import { Button, Card, Chip, Row, Stack, space, TextField, ToggleRow, Txt } from '@/ui';
import { SUPPLEMENT_REMINDER_DAYS } from '../reminder-rules';
import { LabelledGroup } from './labelled-group';
import { WEEKDAY_NAMES } from './schedule-text';
import { TimeFields } from './time-fields';
import {
  type EditedReminder,
  type ReminderEditorInput,
  useReminderEditor,
} from './use-reminder-editor';

type ReminderEditorProps = PropsWithChildren<
  ReminderEditorInput & {
    onCancel: () => void;
    saveDisabled: boolean;
  }
>;

/** Edits the days and times of a reminder, and whether the phone rings. Stores nothing itself. */
export function ReminderEditor(props: ReminderEditorProps) {
  const { children, onCancel, saveDisabled, ...input } = props;
  const { common, supplements } = he;
  const edited = useReminderEditor(input);
  const { choices, choose, problem, isSaving } = edited;
  const frequencies = [
    { value: 'daily', label: supplements.frequencyDaily },
    { value: 'weekly', label: supplements.frequencyWeekly },
    { value: 'monthly', label: supplements.frequencyMonthly },
  ] as const;
  return (
    <Card>
      <Stack gap={space.lg}>
        <Txt variant="h3" weight="bold">
          {supplements.reminderEdit}
        </Txt>
        <ToggleRow
          title={supplements.reminderSwitchLabel}
          subtitle={
            choices.enabled ? supplements.reminderEnabledHint : supplements.reminderDisabledHint
          }
          value={choices.enabled}
          onValueChange={(enabled) => choose({ enabled })}
        />
        <LabelledGroup label={supplements.reminderFrequency}>
          <Row wrap>
            {frequencies.map(({ value, label }) => (
              <Chip
                key={value}
                label={label}
                selected={value === choices.frequency}
                onPress={() => choose({ frequency: value })}
              />
            ))}
          </Row>
        </LabelledGroup>
        {choices.frequency === 'weekly' ? <Weekdays edited={edited} /> : null}
        {choices.frequency === 'monthly' ? <MonthDay edited={edited} /> : null}
        <TimeFields edited={edited} />
        {problem ? (
          <Txt role="alert" variant="bodySm" tone="danger">
            {problem}
          </Txt>
        ) : null}
        {children}
        <Stack gap={space.sm}>
          <Button
            label={supplements.saveItem}
            disabled={saveDisabled}
            loading={isSaving}
            onPress={edited.save}
          />
          <Button variant="ghost" label={common.cancel} onPress={onCancel} />
        </Stack>
      </Stack>
    </Card>
  );
}

function Weekdays({ edited }: { edited: EditedReminder }) {
  const { supplements } = he;
  const { choices, toggleDay } = edited;
  return (
    <LabelledGroup label={supplements.reminderDays}>
      <Row wrap>
        {SUPPLEMENT_REMINDER_DAYS.map((day) => {
          const isChosen = choices.weekdays.includes(day);
          const state = isChosen ? supplements.reminderOn : supplements.reminderOff;
          return (
            <Chip
              key={day}
              label={WEEKDAY_NAMES[day] ?? ''}
              selected={isChosen}
              accessibilityLabel={`${WEEKDAY_NAMES[day]} ${state}`}
              onPress={() => toggleDay(day)}
            />
          );
        })}
      </Row>
    </LabelledGroup>
  );
}

function MonthDay({ edited: { choices, choose } }: { edited: EditedReminder }) {
  const { supplements } = he;
  return (
    <LabelledGroup label={supplements.monthDayLabel}>
      <TextField
        label={supplements.monthDayLabel}
        inputMode="numeric"
        maxLength={2}
        selectTextOnFocus
        value={choices.monthDay}
        onChangeText={(monthDay) => choose({ monthDay })}
        style={{ width: 144, writingDirection: 'ltr', textAlign: 'center' }}
      />
      <Txt variant="caption" tone="muted">
        {supplements.monthDayHint}
      </Txt>
      <Txt variant="caption" tone="muted">
        {supplements.monthlyRenewalHint}
      </Txt>
    </LabelledGroup>
  );
}
