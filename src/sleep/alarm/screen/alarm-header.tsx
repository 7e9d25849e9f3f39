import { View } from 'react-native';
import { ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { EVERY_DAY } from '@/store/days';
import { Badge, Row, Stack, space, Toggle, Txt, useTheme } from '@/ui';
import { type AlarmDraft, alarmDaysMatch } from '../alarm-draft';
import { alarmSoundLabel } from '../alarm-sounds';
import type { SleepAlarm } from '../sleep-alarms';
import type { Alarms } from './use-alarms';

type AlarmHeaderProps = { alarm: SleepAlarm; draft: AlarmDraft | null; control: Alarms };

function daysText({ weekdays }: SleepAlarm): string {
  const { sleep } = he;
  if (alarmDaysMatch(weekdays, EVERY_DAY)) return sleep.alarmEveryDay;
  return weekdays.map((day) => sleep.alarmDaysShort[day]).join(' ');
}

function badgeOf({ enabled }: SleepAlarm, draft: AlarmDraft | null): string {
  const { sleep, uxRefresh } = he;
  if (draft) return draft.isNew ? uxRefresh.alarmNew : uxRefresh.alarmEditing;
  return enabled ? uxRefresh.alarmEnabled : sleep.alarmInactive;
}

/** The time, the days and the switch of an alarm. */
export function AlarmHeader({ alarm, draft, control }: AlarmHeaderProps) {
  const { sleep } = he;
  const { leading } = useTheme();
  const { list, editing } = control;
  const { enabled, wakeTime } = alarm;
  const days = daysText(alarm);
  return (
    <Stack gap={space.xs}>
      <Row justify="space-between" align="flex-start">
        <Row wrap gap={space.md} style={{ flexShrink: 1 }}>
          <Txt
            variant="mega"
            weight="bold"
            tone={enabled ? 'default' : 'muted'}
            style={{ fontVariant: ['tabular-nums'] }}
          >
            {ltr(wakeTime)}
          </Txt>
          <Badge tone={enabled || draft ? 'info' : 'neutral'} label={badgeOf(alarm, draft)} />
        </Row>
        <View style={{ height: leading('mega'), justifyContent: 'center' }}>
          <Toggle
            label={`${sleep.alarmAt} ${wakeTime}`}
            value={enabled}
            disabled={editing.isSaving}
            onValueChange={(next) => {
              if (draft) editing.patch({ enabled: next });
              else void list.patch(alarm.id, { enabled: next });
            }}
          />
        </View>
      </Row>
      <Txt variant="bodySm" tone="muted">
        {draft ? days : `${days} · ${alarmSoundLabel(alarm.sound)}`}
      </Txt>
    </Stack>
  );
}
