import { he } from '@/i18n/he';
import { ANALYTES } from '@/store/analytes';
import { LabelledField, Row, SectionHeader, Stack, space } from '@/ui';
import type { LabEntry } from '../lab-report';

type EntryFieldsProps = {
  entry: LabEntry;
  disabled: boolean;
  autoFocus: boolean;
  onChange: (texts: Partial<Pick<LabEntry, 'value' | 'unit'>>) => void;
  onRemove: () => void;
};

/** The fields of one value. */
export function EntryFields({ entry, disabled, autoFocus, onChange, onRemove }: EntryFieldsProps) {
  const { labs } = he;
  const { nameHe } = ANALYTES[entry.analyteId];
  return (
    <Stack gap={space.xs}>
      <SectionHeader
        title={nameHe}
        action={labs.removeAnalyte}
        actionAccessibilityLabel={`${labs.removeAnalyte}: ${nameHe}`}
        onAction={onRemove}
      />
      <Row align="flex-end">
        <LabelledField
          label={labs.originalValue}
          aria-label={`${nameHe}, ${labs.originalValue}`}
          placeholder={labs.valuePlaceholder}
          inputMode="decimal"
          autoFocus={autoFocus}
          value={entry.value}
          editable={!disabled}
          onChangeText={(value) => onChange({ value })}
        />
        <LabelledField
          label={labs.unit}
          aria-label={`${nameHe}, ${labs.unit}`}
          placeholder={labs.unit}
          autoCapitalize="none"
          autoCorrect={false}
          value={entry.unit}
          editable={!disabled}
          onChangeText={(unit) => onChange({ unit })}
        />
      </Row>
    </Stack>
  );
}
