import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Row, Stack } from './layout';
import { Txt } from './text';
import { space, useTheme } from './theme';

type MetricProps = {
  label: string;
  /** Words that stand in for a number are smaller, and as high. */
  value: string;
  caption?: string;
  icon?: ReactNode;
  children?: ReactNode;
};

/** What is measured, how much it is, and what to know about it. */
export function Metric({ label, value, caption, icon, children }: MetricProps) {
  const { leading } = useTheme();
  return (
    <Stack gap={space.xs} style={styles.metric}>
      <Row>
        {icon}
        <Txt variant="bodySm" weight="medium" tone="muted" style={styles.label}>
          {label}
        </Txt>
      </Row>
      <Txt
        variant={/\d/.test(value) ? 'h2' : 'h3'}
        weight="bold"
        accessibilityRole="text"
        style={{ lineHeight: leading('h2') }}
      >
        {value}
      </Txt>
      {caption ? (
        <Txt variant="caption" tone="muted">
          {caption}
        </Txt>
      ) : null}
      {children}
    </Stack>
  );
}

const styles = StyleSheet.create({
  metric: { flexGrow: 1, flexShrink: 1 },
  label: { flexShrink: 1 },
});
