import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import type { DateKey } from '@/store/days';
import { Card, Chevron, DayChoice, hitTarget, Pressable, pressed, Row, space } from '@/ui';
import type { Journal } from './use-journal';

/** Goes back as far as somebody likes, and never past today. */
export function DayBar({ journal, date }: { journal: Journal; date: DateKey }) {
  const { today } = useApp();
  const { uiJournal } = he;
  const { browse, hasNextDay, show } = journal;
  return (
    <Card padded={false} style={styles.card}>
      <Row justify="space-between">
        <Arrow towards="start" label={uiJournal.previousDay} onPress={() => browse(-1)} />
        <DayChoice day={date} today={today} onChoose={show} />
        <Arrow
          towards="end"
          label={uiJournal.nextDay}
          disabled={!hasNextDay}
          onPress={() => browse(1)}
        />
      </Row>
    </Card>
  );
}

type ArrowProps = {
  towards: 'start' | 'end';
  label: string;
  disabled?: boolean;
  onPress: () => void;
};

function Arrow({ towards, label, disabled = false, onPress }: ArrowProps) {
  return (
    <Pressable
      role="button"
      aria-label={label}
      disabled={disabled}
      repeats
      onPress={onPress}
      style={(state) => [styles.arrow, disabled && styles.disabled, state.pressed && pressed]}
    >
      <Chevron towards={towards} variant="h1" tone="default" />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: { padding: space.xs },
  arrow: {
    minWidth: hitTarget,
    minHeight: hitTarget,
    alignItems: 'center',
    justifyContent: 'center',
  },
  disabled: { opacity: 0.3 },
});
