import { StyleSheet } from 'react-native';
import { formatDate } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { Card, Chevron, hitTarget, Pressable, pressed, Row, Stack, space, Txt } from '@/ui';
import type { Journal } from './use-journal';

/** Steps through the days, up to today. */
export function DayNavigator({ day, onStep }: { day: string; onStep: Journal['step'] }) {
  const { today } = useApp();
  const { nextDay, previousDay } = he.uiJournal;
  return (
    <Card padded={false} style={{ padding: space.xs }}>
      <Row justify="space-between">
        <Arrow towards="start" label={previousDay} onPress={() => onStep(-1)} />
        <Stack gap={0} style={{ flexShrink: 1 }}>
          <Txt variant="h3" weight="bold" align="center" aria-live="polite">
            {formatDate(day)}
          </Txt>
          {day === today ? (
            <Txt variant="caption" tone="muted" align="center">
              {he.common.today}
            </Txt>
          ) : null}
        </Stack>
        <Arrow towards="end" label={nextDay} disabled={day >= today} onPress={() => onStep(1)} />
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
  arrow: {
    minWidth: hitTarget,
    minHeight: hitTarget,
    alignItems: 'center',
    justifyContent: 'center',
  },
  disabled: { opacity: 0.3 },
});
