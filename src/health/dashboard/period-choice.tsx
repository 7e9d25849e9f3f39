import { StyleSheet } from 'react-native';
import { useApp } from '@/shell/use-app';
import { acknowledgePress, Chip, hitTarget, Pressable, pressed, Row } from '@/ui';

const PERIODS = [7, 30, 90] as const;
export type Period = (typeof PERIODS)[number];

type PeriodChoiceProps = { value: Period; onChange: (period: Period) => void };

export function PeriodChoice({ value, onChange }: PeriodChoiceProps) {
  const { period, days7, days30, days90 } = useApp().strings.stepsDashboard;
  const labels = { 7: days7, 30: days30, 90: days90 };
  return (
    <Row wrap role="radiogroup" aria-label={period}>
      {PERIODS.map((days) => (
        <Pressable
          key={days}
          role="radio"
          aria-checked={days === value}
          aria-label={labels[days]}
          onPressIn={acknowledgePress}
          onPress={() => onChange(days)}
          style={(state) => [styles.choice, state.pressed && pressed]}
        >
          <Chip label={labels[days]} selected={days === value} />
        </Pressable>
      ))}
    </Row>
  );
}

const styles = StyleSheet.create({
  choice: { minHeight: hitTarget, justifyContent: 'center' },
});
