/*
 * Lets the user choose the weekdays of an alarm, by a preset or day by day. The component keeps no
 * selection of its own: both rows of chips are drawn from `weekdays`, and a press reports a
 * complete new list through `onChange`. A preset therefore replaces the earlier choice, while a
 * single day is added to it or taken from it.
 */
import { View } from 'react-native';
import { he } from '@/i18n/he';
import { EVERY_DAY, inWeekOrder } from '@/store/days';
import { Chip, Row, space, Txt } from '@/ui';
import { alarmDaysMatch } from '../alarm-draft';
import { ALARM_WEEKDAYS, ALARM_WEEKEND } from '../sleep-alarms';
import { EditorSection } from './editor-section';

type AlarmDaysProps = { weekdays: readonly number[]; onChange(weekdays: number[]): void };

export function AlarmDays({ weekdays, onChange }: AlarmDaysProps) {
  const { sleep, uxRefresh } = he;
  const presets = [
    { label: sleep.alarmEveryDay, days: EVERY_DAY },
    { label: uxRefresh.alarmWeekdays, days: ALARM_WEEKDAYS },
    { label: uxRefresh.alarmWeekend, days: ALARM_WEEKEND },
  ];
  // With days 0 and 1 chosen, pressing 0 reports [1]. Pressing 1 after that would leave an empty
  // list, so nothing is reported and the chip stays selected.
  const toggle = (day: number) => {
    const others = weekdays.filter((one) => one !== day);
    // A new day is appended at the end, so the list has to be put in order before it is reported.
    const next = weekdays.includes(day) ? others : inWeekOrder([...weekdays, day]);
    // An alarm without a day would never ring.
    if (next.length > 0) onChange(next);
  };
  return (
    <EditorSection title={sleep.alarmDays}>
      <Row wrap>
        {presets.map(({ label, days }) => (
          <Chip
            key={label}
            label={label}
            selected={alarmDaysMatch(weekdays, days)}
            onPress={() => onChange([...days])}
          />
        ))}
      </Row>
      <Row gap={space.xs}>
        {EVERY_DAY.map((day) => (
          <View key={day} style={{ flex: 1 }}>
            <Chip
              narrow
              label={sleep.alarmDaysShort[day] ?? ''}
              selected={weekdays.includes(day)}
              onPress={() => toggle(day)}
            />
          </View>
        ))}
      </Row>
      <Txt variant="caption" tone="muted">
        {uxRefresh.alarmDaysHint}
      </Txt>
    </EditorSection>
  );
}
