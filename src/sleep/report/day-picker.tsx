import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { ltr, weekdayShort } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { addDays, type DateKey } from '@/store/days';
import {
  Button,
  Later,
  Pressable,
  pressed,
  Row,
  radius,
  ScrollingRow,
  SectionHeader,
  Stack,
  space,
  Txt,
  useTheme,
} from '@/ui';
import { firstShownDay, SHOWN_DAYS } from '../screen/read-shown-night';

const SEEN_AT_ONCE = 8;

type DayPickerProps = {
  date: DateKey;
  onChoose: (date: DateKey) => void;
  /** Days of which anything was kept. */
  known: ReadonlySet<DateKey>;
};

/** The last thirty days, the newest one first. */
export function DayPicker({ date, onChoose, known }: DayPickerProps) {
  const { today } = useApp();
  const { sleep } = he;
  const days = Array.from({ length: SHOWN_DAYS }, (_, ago) => addDays(today, -ago));
  // A day that is pressed stands still; one that is stepped to comes into view.
  const [middle, show] = useState(date);
  const step = (by: number) => {
    onChoose(addDays(date, by));
    show(addDays(date, by));
  };
  const drawn = (day: DateKey) => (
    <Day key={day} day={day} isKnown={known.has(day)} isChosen={day === date} onChoose={onChoose} />
  );
  return (
    <Stack gap={space.sm}>
      <SectionHeader title={sleep.historyTitle} subtitle={sleep.historyPickDay} />
      <Row justify="space-between">
        <Button
          variant="secondary"
          fullWidth={false}
          style={styles.step}
          label={sleep.previousNight}
          disabled={date <= firstShownDay(today)}
          onPress={() => step(-1)}
        />
        <Txt weight="bold" align="center">
          {ltr(date)}
        </Txt>
        <Button
          variant="secondary"
          fullWidth={false}
          style={styles.step}
          label={sleep.nextNight}
          disabled={date >= today}
          onPress={() => step(1)}
        />
      </Row>
      <ScrollingRow middle={(days.indexOf(middle) + 0.5) / SHOWN_DAYS}>
        <Row gap={space.xs}>
          {days.slice(0, SEEN_AT_ONCE).map(drawn)}
          <Later>{days.slice(SEEN_AT_ONCE).map(drawn)}</Later>
        </Row>
      </ScrollingRow>
      <Txt variant="caption" tone="muted">
        {sleep.nightHistoryLegend}
      </Txt>
    </Stack>
  );
}

type DayProps = {
  day: DateKey;
  isKnown: boolean;
  isChosen: boolean;
  onChoose: (day: DateKey) => void;
};

function Day({ day, isKnown, isChosen, onChoose }: DayProps) {
  const { colors } = useTheme();
  const { nightRecorded, nightNotRecorded } = he.sleep;
  const tone = isChosen ? 'onAction' : 'default';
  return (
    <Pressable
      role="button"
      accessibilityState={{ selected: isChosen }}
      aria-pressed={isChosen}
      aria-label={`${day}, ${isKnown ? nightRecorded : nightNotRecorded}`}
      onPress={() => onChoose(day)}
      style={(state) => [
        styles.day,
        { backgroundColor: isChosen ? colors.action : colors.surface, borderColor: colors.border },
        state.pressed && pressed,
      ]}
    >
      <Txt variant="tiny" align="center" tone={isChosen ? 'onAction' : 'muted'}>
        {weekdayShort(day)}
      </Txt>
      <Txt weight="bold" align="center" tone={tone}>
        {day.slice(-2)}
      </Txt>
      {/* It keeps its place, so that the days stand still when their marks arrive. */}
      <Txt variant="tiny" align="center" tone={tone} style={{ opacity: isKnown ? 1 : 0 }}>
        ✓
      </Txt>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  step: { paddingHorizontal: space.md },
  day: {
    minWidth: 48,
    alignItems: 'center',
    paddingVertical: space.xs,
    paddingHorizontal: space.sm,
    borderWidth: StyleSheet.hairlineWidth,
    borderRadius: radius.md,
  },
});
