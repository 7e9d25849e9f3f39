import { StyleSheet } from 'react-native';
import { formatDate } from '@/i18n/format';
import { useApp } from '@/shell/use-app';
import type { DateKey } from '@/store/days';
import { Card, Chevron, hitTarget, Pressable, pressed, Row, Stack, space, Txt } from '@/ui';
import type { Journal } from './use-journal';

/** Goes back as far as somebody likes, and never past today. */
export function DayBar({ journal, date }: { journal: Journal; date: DateKey }) {
  const { today, strings } = useApp();
  const { common, uiJournal } = strings;
  const { browse, hasNextDay } = journal;
  return (
    <Card padded={false} style={styles.card}>
      <Row justify="space-between">
        <Arrow towards="start" label={uiJournal.previousDay} onPress={() => browse(-1)} />
        <Stack gap={0} style={styles.day}>
          <Txt variant="h3" weight="bold" align="center">
            {formatDate(date)}
          </Txt>
          {date === today ? (
            <Txt variant="caption" tone="muted" align="center">
              {common.today}
            </Txt>
          ) : null}
        </Stack>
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
  day: { flexShrink: 1, minHeight: hitTarget, justifyContent: 'center' },
  arrow: {
    minWidth: hitTarget,
    minHeight: hitTarget,
    alignItems: 'center',
    justifyContent: 'center',
  },
  disabled: { opacity: 0.3 },
});
