import { ScrollView, StyleSheet } from 'react-native';
import { ltr, weekdayShort } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { addDays, type DateKey } from '@/store/days';
import { Button, Chip, Deferred, Row, SectionHeader, Stack, space, Txt } from '@/ui';
import { firstShownDay, SHOWN_DAYS } from '../screen/read-shown-night';

const VISIBLE_DAYS = 6;

type DayPickerProps = {
  date: DateKey;
  onChoose: (date: DateKey) => void;
  /** They are marked. */
  daysWithData: ReadonlySet<DateKey>;
};

/** Chooses one of the last thirty days, the newest first. */
export function DayPicker({ date, onChoose, daysWithData }: DayPickerProps) {
  const { today } = useApp();
  const { sleep } = he;
  const days = Array.from({ length: SHOWN_DAYS }, (_, ago) => addDays(today, -ago));
  // Quick presses arrive before the button is disabled.
  const step = (by: 1 | -1) => {
    const next = addDays(date, by);
    if (days.includes(next)) onChoose(next);
  };
  const renderDay = (day: DateKey) => {
    const hasData = daysWithData.has(day);
    return (
      <Chip
        key={day}
        label={`${weekdayShort(day)} ${day.slice(-2)}${hasData ? ' ✓' : ''}`}
        accessibilityLabel={`${day}, ${hasData ? sleep.nightRecorded : sleep.nightNotRecorded}`}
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
          repeats
          label={sleep.previousNight}
          disabled={date <= firstShownDay(today)}
          onPress={() => step(-1)}
        />
        <Txt weight="bold" align="center" aria-live="polite">
          {ltr(date)}
        </Txt>
        <Button
          variant="secondary"
          fullWidth={false}
          style={styles.step}
          repeats
          label={sleep.nextNight}
          disabled={date >= today}
          onPress={() => step(1)}
        />
      </Row>
      <ScrollView
        horizontal
        showsHorizontalScrollIndicator={false}
        keyboardShouldPersistTaps="handled"
      >
        <Row gap={space.xs}>
          {days.slice(0, VISIBLE_DAYS).map(renderDay)}
          <Deferred>{days.slice(VISIBLE_DAYS).map(renderDay)}</Deferred>
        </Row>
      </ScrollView>
      <Txt variant="caption" tone="muted">
        {sleep.nightHistoryLegend}
      </Txt>
    </Stack>
  );
}

const styles = StyleSheet.create({ step: { paddingHorizontal: space.md } });
