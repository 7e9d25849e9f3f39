import { StyleSheet } from 'react-native';
import { counted } from '@/i18n/counted';
import { Chip } from '../chip';
import { Row } from '../layout';
import { acknowledgePress, pressed } from '../press';
import { Pressable } from '../pressable';
import { hitTarget } from '../theme';

const PERIODS = [7, 30, 90] as const;
/** A number of days. */
export type Period = (typeof PERIODS)[number];

type PeriodChoiceProps = {
  accessibilityLabel: string;
  value: Period;
  onChange: (period: Period) => void;
};

export function PeriodChoice({ accessibilityLabel, value, onChange }: PeriodChoiceProps) {
  return (
    <Row wrap role="radiogroup" aria-label={accessibilityLabel}>
      {PERIODS.map((days) => (
        <Pressable
          key={days}
          role="radio"
          aria-checked={days === value}
          aria-label={counted(days, 'days')}
          onPressIn={acknowledgePress}
          onPress={() => onChange(days)}
          style={(state) => [styles.choice, state.pressed && pressed]}
        >
          <Chip label={counted(days, 'days')} selected={days === value} />
        </Pressable>
      ))}
    </Row>
  );
}

const styles = StyleSheet.create({
  choice: { minHeight: hitTarget, justifyContent: 'center' },
});
