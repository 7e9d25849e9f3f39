import { StyleSheet, View } from 'react-native';
import { formatPercent } from '@/i18n/format';
import { hitTarget, Pressable, ProgressBar, pressed, Row, space, Txt } from '@/ui';

type PlanRowProps = {
  title: string;
  detail: string;
  ratio: number | null;
  pendingText?: string;
  color: string;
  /** Not used by a screen yet. */
  onPress?: () => void;
};

/** One line of the day's plan. */
export function PlanRow({ title, detail, ratio, pendingText, color, onPress }: PlanRowProps) {
  const percent = ratio === null ? null : formatPercent(ratio);
  const name = { 'aria-label': `${title}. ${detail}` };
  const contents = (
    <>
      <Row justify="space-between">
        <Txt weight="medium" style={styles.title}>
          {title}
        </Txt>
        {percent ? (
          <Txt weight="bold" style={{ color }}>
            {percent}
          </Txt>
        ) : null}
      </Row>
      <Txt variant="caption" tone="muted">
        {detail}
      </Txt>
      <ProgressBar ratio={ratio} color={color} height={8} accessibilityLabel={title} />
      {pendingText ? (
        <Txt variant="tiny" tone="warning">
          {pendingText}
        </Txt>
      ) : null}
    </>
  );
  if (!onPress) {
    return (
      <View accessible role="group" {...name} style={styles.row}>
        {contents}
      </View>
    );
  }
  return (
    <Pressable
      role="button"
      {...name}
      onPress={onPress}
      style={(state) => [styles.row, state.pressed && pressed]}
    >
      {contents}
    </Pressable>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: hitTarget, justifyContent: 'center', gap: space.xs },
  title: { flex: 1 },
});
