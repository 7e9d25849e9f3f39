import type { ReactNode } from 'react';
import { StyleSheet } from 'react-native';
import { Row, Stack } from './layout';
import { Txt } from './text';
import { space, useTheme } from './theme';

type MetricProps = {
  label: string;
  /** A text without digits is set in a smaller font, with the same line height. */
  value: string;
  caption?: string;
  icon?: ReactNode;
  children?: ReactNode;
};

/** A label with its value below, and an optional caption. */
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
