import { ScrollView, StyleSheet } from 'react-native';
import { formatDate, formatScreenTimeDuration, weekdayShort } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import type { DateKey } from '@/store/days';
import { Chip, Stack, space, Txt } from '@/ui';
import type { ScreenTimeDay } from '../screen-time-day';

type DayPickerProps = {
  days: readonly ScreenTimeDay[];
  selected: DateKey;
  onSelect: (date: DateKey) => void;
};

export function DayPicker({ days, selected, onSelect }: DayPickerProps) {
  const { today } = useApp();
  const { common, screenTime } = he;
  return (
    <Stack gap={space.sm}>
      <Txt variant="h3" weight="bold">
        {screenTime.selectDay}
      </Txt>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        style={styles.row}
        contentContainerStyle={styles.chips}
      >
        {days.toReversed().map(({ date, totalMinutes }) => {
          const name =
            date === today ? screenTime.today : `${weekdayShort(date)} ${date.slice(-2)}`;
          const value =
            totalMinutes === null ? common.noData : formatScreenTimeDuration(totalMinutes);
          return (
            <Chip
              key={date}
              label={`${name} · ${value}`}
              accessibilityLabel={`${formatDate(date)}, ${value}`}
              selected={date === selected}
              onPress={() => onSelect(date)}
            />
          );
        })}
      </ScrollView>
    </Stack>
  );
}

const styles = StyleSheet.create({
  // Lets the chips scroll to the edge of the screen.
  row: { marginHorizontal: -space.lg },
  chips: { gap: space.sm, paddingHorizontal: space.lg },
});
