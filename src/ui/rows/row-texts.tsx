import type { StyleProp, ViewStyle } from 'react-native';
import { Stack } from '../layout';
import { Txt } from '../text';
import { space } from '../theme';

/** The layout that list rows share. */
export const rowStyle = {
  flexDirection: 'row',
  alignItems: 'center',
  gap: space.md,
  minHeight: 60,
} as const;

type RowTextsProps = {
  title: string;
  subtitle?: string;
  subtitleId?: string;
  danger?: boolean;
  style?: StyleProp<ViewStyle>;
};

export function RowTexts({ title, subtitle, subtitleId, danger, style }: RowTextsProps) {
  return (
    <Stack gap={2} style={[{ flex: 1, minWidth: 0 }, style]}>
      <Txt weight="medium" tone={danger ? 'danger' : 'default'}>
        {title}
      </Txt>
      {subtitle ? (
        <Txt id={subtitleId} variant="caption" tone="muted">
          {subtitle}
        </Txt>
      ) : null}
    </Stack>
  );
}
