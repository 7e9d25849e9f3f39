import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { a11y } from '@/i18n/he/a11y';
import { Stack } from '../layout';
import { Txt } from '../text';
import { radius, space, useTheme } from '../theme';

type ChartFrameProps = {
  title: string;
  unit: string;
  period: string;
  /** Describes the chart for screen readers. */
  accessibleSummary: string;
  hasData: boolean;
  emptyText?: string;
  children: ReactNode;
  footer?: ReactNode;
};

/** A chart with its title, unit and period, or a text in its place if there is no data. */
export function ChartFrame({
  title,
  unit,
  period,
  accessibleSummary,
  hasData,
  emptyText = a11y.noDataInChart,
  children,
  footer,
}: ChartFrameProps) {
  const { outline } = useTheme();
  return (
    <Stack gap={space.sm}>
      <Stack gap={2}>
        <Txt variant="h3" weight="bold">
          {title}
        </Txt>
        <Txt variant="tiny" tone="muted">
          {`${period} · ${unit}`}
        </Txt>
      </Stack>
      <View accessible role="figure" aria-label={`${title}. ${accessibleSummary}`}>
        {hasData ? (
          children
        ) : (
          <View style={[styles.empty, { borderColor: outline }]}>
            <Txt variant="bodySm" tone="muted" align="center">
              {emptyText}
            </Txt>
          </View>
        )}
      </View>
      {footer}
    </Stack>
  );
}

const styles = StyleSheet.create({
  empty: {
    alignItems: 'center',
    paddingVertical: space.xxl,
    borderWidth: StyleSheet.hairlineWidth,
    borderStyle: 'dashed',
    borderRadius: radius.md,
  },
});
