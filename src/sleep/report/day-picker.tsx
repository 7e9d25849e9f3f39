import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { formatDate, weekdayShort } from '@/i18n/format';
import { he } from '@/i18n/he';
import { DayBar, type DayStepProps } from '@/screen/day-bar';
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
import { daysAround, SHOWN_DAYS } from '../screen/read-shown-night';

const SEEN_AT_ONCE = 8;

type DayPickerProps = {
  date: DateKey;
  onChoose: (date: DateKey) => void;
  /** Days of which anything was kept. */
  known: ReadonlySet<DateKey>;
  onBackToSleep?: () => void;
};

/** Goes back as far as somebody likes, thirty days at a time. */
export function DayPicker({ date, onChoose, known, onBackToSleep }: DayPickerProps) {
  const { today } = useApp();
  const { sleep } = he;
  // A day that is pressed stands still; one that is stepped to comes into view.
  const [steppedTo, setSteppedTo] = useState(date);
  const middle = daysAround(steppedTo, today).includes(date) ? steppedTo : date;
  const days = daysAround(middle, today);
  const stepTo = (day: DateKey) => {
    onChoose(day);
    setSteppedTo(day);
  };
  const drawn = (day: DateKey) => (
    <Day key={day} day={day} isKnown={known.has(day)} isChosen={day === date} onChoose={onChoose} />
  );
  return (
    <Stack gap={space.sm}>
      <SectionHeader
        title={sleep.historyTitle}
        subtitle={sleep.historyPickDay}
        action={sleep.toTonight}
        onAction={onBackToSleep}
      />
      <DayBar
        day={date}
        Step={NightStep}
        onStep={(by) => stepTo(addDays(date, by))}
        onChoose={stepTo}
      />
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

function NightStep({ towards, disabled, onPress }: DayStepProps) {
  const { previousNight, nextNight } = he.sleep;
  return (
    <Button
      variant="secondary"
      fullWidth={false}
      style={styles.step}
      label={towards === 'start' ? previousNight : nextNight}
      disabled={disabled}
      onPress={onPress}
    />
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
      aria-label={`${formatDate(day)}, ${isKnown ? nightRecorded : nightNotRecorded}`}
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
