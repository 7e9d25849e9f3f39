import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { LabelledField, Row, space } from '@/ui';
import { WEIGHT_UNIT } from '@/weight/weight-unit';
import type { PersonalDetailsForm } from './personal-details';

type DetailFieldsProps = {
  details: PersonalDetailsForm;
  onChange: (typed: Partial<PersonalDetailsForm>) => void;
};

/** Text fields for age, height and weight; `parsePersonalDetails` checks them. */
export function DetailFields({ details, onChange }: DetailFieldsProps) {
  const { common, profile } = he;
  return (
    <Row align="flex-end" gap={space.sm}>
      <LabelledField
        label={profile.age}
        value={details.ageYears}
        onChangeText={(ageYears) => onChange({ ageYears })}
        inputMode="numeric"
        style={styles.field}
      />
      <LabelledField
        label={`${profile.height} (${common.cm})`}
        value={details.heightCm}
        onChangeText={(heightCm) => onChange({ heightCm })}
        inputMode="decimal"
        style={styles.field}
      />
      <LabelledField
        label={`${profile.weight} (${WEIGHT_UNIT})`}
        value={details.weightKg}
        onChangeText={(weightKg) => onChange({ weightKg })}
        inputMode="decimal"
        style={styles.field}
      />
    </Row>
  );
}

const styles = StyleSheet.create({
  // Leaves room for a weight of five characters in large text on a small phone.
  field: { paddingHorizontal: space.sm },
});
