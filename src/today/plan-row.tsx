import { StyleSheet } from 'react-native';
import { formatPercent } from '@/i18n/format';
import { Chevron, hitTarget, Pressable, ProgressBar, pressed, Row, space, Txt } from '@/ui';

type PlanRowProps = {
  title: string;
  detail: string;
  ratio: number | null;
  color: string;
  onPress?: () => void;
};

/** One line of the day's plan. */
export function PlanRow({ title, detail, ratio, color, onPress }: PlanRowProps) {
  return (
    <Pressable
      accessible
      role={onPress ? 'button' : 'group'}
      aria-label={`${title}. ${detail}`}
      disabled={!onPress}
      onPress={onPress}
      style={(state) => [styles.row, state.pressed && pressed]}
    >
      <Row justify="space-between">
        <Txt weight="medium" style={styles.title}>
          {title}
        </Txt>
        {ratio === null ? null : (
          <Txt weight="bold" style={{ color }}>
            {formatPercent(ratio)}
          </Txt>
        )}
        {onPress ? <Chevron /> : null}
      </Row>
      <Txt variant="caption" tone="muted">
        {detail}
      </Txt>
      <ProgressBar ratio={ratio} color={color} height={8} accessibilityLabel={title} />
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: hitTarget, justifyContent: 'center', gap: space.xs },
  title: { flex: 1 },
});
