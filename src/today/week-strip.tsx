import { StyleSheet, View } from 'react-native';
import { formatDate, weekdayShort } from '@/i18n/format';
import { he } from '@/i18n/he';
import { addDays, type DateKey } from '@/store/days';
import { radius, space, Txt, useTheme } from '@/ui';

type WeekStripProps = { weekStart: DateKey; today: DateKey };

export function WeekStrip({ weekStart, today }: WeekStripProps) {
  const { refresh } = he;
  const { colors } = useTheme();
  const days = Array.from({ length: 7 }, (_, index) => addDays(weekStart, index));
  return (
    <View
      role="group"
      aria-label={refresh.weekLabel}
      style={[styles.strip, { backgroundColor: colors.surface, borderColor: colors.border }]}
    >
      {days.map((day) => (
        <Day key={day} day={day} isToday={day === today} />
      ))}
    </View>
  );
}

function Day({ day, isToday }: { day: DateKey; isToday: boolean }) {
  const { common } = he;
  const { colors } = useTheme();
  const date = `${weekdayShort(day)}, ${formatDate(day)}`;
  return (
    <View
      accessible
      role="figure"
      aria-label={isToday ? `${common.today}, ${date}` : date}
      style={[styles.day, isToday && { backgroundColor: colors.action }]}
    >
      <Txt
        variant="tiny"
        align="center"
        tone={isToday ? 'onAction' : 'muted'}
        weight={isToday ? 'bold' : 'regular'}
      >
        {weekdayShort(day)}
      </Txt>
      <Txt align="center" weight="bold" tone={isToday ? 'onAction' : 'default'}>
        {Number(day.slice(-2))}
      </Txt>
    </View>
  );
}

const styles = StyleSheet.create({
  strip: {
    flexDirection: 'row',
    padding: space.xs,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: radius.lg,
  },
  day: { flex: 1, gap: space.xxs, paddingVertical: space.sm, borderRadius: radius.md },
});
