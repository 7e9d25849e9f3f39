import { fill } from '@/i18n/fill';
import { formatDate } from '@/i18n/format';
import { he } from '@/i18n/he';
import { ANALYTES } from '@/store/analytes';
import type { LabPoint } from '@/store/lab-trends';
import { splitSign } from '@/store/lab-values';
import { LabelledField, Row, SectionHeader, Stack, space, Txt, useTheme } from '@/ui';
import { findDoubt } from '../entry-doubt';
import { formatLabValue } from '../format-value';
import type { LabEntry } from '../lab-report';

type EntryFieldsProps = {
  entry: LabEntry;
  /** The latest stored value of the analyte. */
  last?: LabPoint;
  disabled: boolean;
  autoFocus: boolean;
  onChange: (texts: Partial<Pick<LabEntry, 'value' | 'unit'>>) => void;
  onRemove: () => void;
};

/** Explains the two meanings of an ambiguous number. */
function ambiguity(typed: string): string {
  const { value } = splitSign(typed);
  const [high, low] = [value.replace(',', ''), value.replace(',', '.')];
  return fill(he.labs.ambiguousValue, { value, high, low });
}

/** The fields of one value, with a warning if it is doubtful. */
export function EntryFields({
  entry,
  last,
  disabled,
  autoFocus,
  onChange,
  onRemove,
}: EntryFieldsProps) {
  const { labs } = he;
  const { colors } = useTheme();
  const { nameHe } = ANALYTES[entry.analyteId];
  const doubt = findDoubt(entry, last);
  const warned = { borderColor: colors.warning, borderWidth: 2 };
  const texts = {
    ambiguous: ambiguity(entry.value),
    notANumber: labs.invalidValue,
    unknownUnit: labs.unknownUnit,
    farOff: labs.farOffValue,
  };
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
          style={doubt && doubt !== 'unknownUnit' && warned}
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
          style={doubt === 'unknownUnit' && warned}
        />
      </Row>
      {doubt ? (
        <Txt variant="bodySm" weight="medium" tone="warning" aria-live="polite">
          {texts[doubt]}
        </Txt>
      ) : null}
      {last && doubt === 'farOff' ? (
        <Txt variant="caption" tone="muted">
          {`${labs.lastTest} ${formatDate(last.sampledAt)}: ${formatLabValue(entry.analyteId, last)}`}
        </Txt>
      ) : null}
    </Stack>
  );
}
