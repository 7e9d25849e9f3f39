import { StyleSheet, View } from 'react-native';
import { he } from '@/i18n/he';
import { system } from '@/platform/system';
import { ANALYTES } from '@/store/analytes';
import { splitSign } from '@/store/lab-values';
import { LabelledField, Row, SectionHeader, Stack, space, useTheme } from '@/ui';
import { withNumber } from '../lab-draft';
import type { LabEntry } from '../lab-report';
import { SignButton } from './sign-button';
import type { EntryChange } from './use-lab-upload';

type EntryFieldsProps = {
  entry: LabEntry;
  disabled: boolean;
  autoFocus: boolean;
  onChange: (change: EntryChange) => void;
  onRemove: () => void;
};

/** Fits the longest unit. On narrower screens the unit has a line of its own. */
const MIN_WIDTH = 148;

/** The fields of one value. */
export function EntryFields({ entry, disabled, autoFocus, onChange, onRemove }: EntryFieldsProps) {
  const { common, labs } = he;
  const { nameHe } = ANALYTES[entry.analyteId];
  const { textScale } = useTheme();
  const half = { flexGrow: 1, flexBasis: MIN_WIDTH * textScale };
  return (
    <Stack gap={space.xs}>
      <SectionHeader
        title={nameHe}
        action={labs.removeAnalyte}
        actionAccessibilityLabel={`${labs.removeAnalyte}: ${nameHe}`}
        onAction={() => {
          onRemove();
          system.announce(`${common.deleted}: ${nameHe}`);
        }}
      />
      <Row wrap>
        <Row align="flex-end" style={half}>
          <LabelledField
            label={labs.originalValue}
            aria-label={`${nameHe}, ${labs.originalValue}`}
            placeholder={labs.valuePlaceholder}
            inputMode="decimal"
            autoFocus={autoFocus}
            value={splitSign(entry.value).value}
            editable={!disabled}
            style={styles.field}
            onChangeText={(typed) => onChange(({ value }) => ({ value: withNumber(value, typed) }))}
          />
          <SignButton entry={entry} disabled={disabled} onChange={onChange} />
        </Row>
        <View style={half}>
          <LabelledField
            label={labs.unit}
            aria-label={`${nameHe}, ${labs.unit}`}
            placeholder={labs.unit}
            autoCapitalize="none"
            autoCorrect={false}
            value={entry.unit}
            editable={!disabled}
            style={styles.field}
            onChangeText={(unit) => onChange(() => ({ unit }))}
          />
        </View>
      </Row>
    </Stack>
  );
}

const styles = StyleSheet.create({ field: { paddingHorizontal: space.sm } });
