import { StyleSheet } from 'react-native';
import { formatDate, formatDateWithWeekday, weekdayShort } from '@/i18n/format';
import { common } from '@/i18n/he/common';
import { dateDialog } from '@/platform/date-dialog';
import { JournalIcon } from '../icons';
import { Row, Stack } from '../layout';
import { pressed } from '../press';
import { Pressable } from '../pressable';
import { Txt } from '../text';
import { useTextGrowth } from '../text-growth';
import { fontSize, hitTarget, lineHeight, space, useTheme } from '../theme';

/** A date has to stay whole between the two arrows. */
const MOST_GROWTH = 1.4;

type DayChoiceProps = {
  /** "YYYY-MM-DD", as are the others. */
  day: string;
  today: string;
  onChoose: (day: string) => void;
};

/** The day that is shown. A press opens the calendar, which leads to any other up to today. */
export function DayChoice({ day, today, onChoose }: DayChoiceProps) {
  const { colors } = useTheme();
  const growth = useTextGrowth(MOST_GROWTH);
  const [weekday, spoken] =
    day === today
      ? [common.today, `${common.today}, ${formatDate(day)}`]
      : [`${common.day} ${weekdayShort(day)}`, formatDateWithWeekday(day)];
  return (
    <Pressable
      role="button"
      aria-label={`${spoken}. ${common.chooseDay}`}
      onPress={() => dateDialog.open(day, today, onChoose)}
      style={(state) => [styles.choice, state.pressed && pressed]}
    >
      <Stack gap={0}>
        <Row gap={space.xs} justify="center">
          <JournalIcon size={18} color={colors.textMuted} />
          <Txt
            allowFontScaling={false}
            weight="bold"
            align="center"
            style={{ fontSize: fontSize.h3 * growth, lineHeight: lineHeight.h3 * growth }}
          >
            {formatDate(day)}
          </Txt>
        </Row>
        <Txt variant="caption" tone="muted" align="center">
          {weekday}
        </Txt>
      </Stack>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  choice: { flexShrink: 1, minHeight: hitTarget, justifyContent: 'center' },
});
