import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { ltr, weekdayShort } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { addDays, type DateKey } from '@/store/days';
import { Button, Chip, Deferred, Row, ScrollingRow, SectionHeader, Stack, space, Txt } from '@/ui';
import { firstShownDay, SHOWN_DAYS } from '../screen/read-shown-night';

const SEEN_AT_ONCE = 6;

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
  const drawn = (day: DateKey) => {
    const isKnown = known.has(day);
    return (
      <Chip
        key={day}
        label={`${weekdayShort(day)} ${day.slice(-2)}${isKnown ? ' ✓' : ''}`}
        accessibilityLabel={`${day}, ${isKnown ? sleep.nightRecorded : sleep.nightNotRecorded}`}
        selected={day === date}
        onPress={() => onChoose(day)}
      />
    );
  };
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
          <Deferred>{days.slice(SEEN_AT_ONCE).map(drawn)}</Deferred>
        </Row>
      </ScrollingRow>
      <Txt variant="caption" tone="muted">
        {sleep.nightHistoryLegend}
      </Txt>
    </Stack>
  );
}

const styles = StyleSheet.create({ step: { paddingHorizontal: space.md } });
