import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Row, Stack, space, Txt } from '@/ui';

type MetricProps = {
  label: string;
  value: string;
  /** Smaller, for words that stand in for a number. */
  isWords?: boolean;
  caption?: string;
  icon?: ReactNode;
};

/** What is measured, how much it is, and what to know about it. */
export function Metric({ label, value, isWords = false, caption, icon }: MetricProps) {
  return (
    <Stack gap={space.xs} style={styles.metric}>
      <Row>
        {icon}
        <Txt variant="bodySm" weight="medium" tone="muted" style={styles.label}>
          {label}
        </Txt>
      </Row>
      <Txt variant={isWords ? 'h3' : 'h2'} weight="bold" accessibilityRole="text">
        {value}
      </Txt>
      {caption ? (
        <Txt variant="caption" tone="muted">
          {caption}
        </Txt>
      ) : null}
    </Stack>
  );
}

const styles = StyleSheet.create({ metric: { flex: 1, minWidth: 0 }, label: { flexShrink: 1 } });
