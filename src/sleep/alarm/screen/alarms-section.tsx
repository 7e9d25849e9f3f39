import { he } from '@/i18n/he';
import type { SoundPlayer } from '@/sleep/screen/use-sound-player';
import { Button, SectionHeader, Stack, Txt } from '@/ui';
import { MAX_ALARMS } from '../sleep-alarms';
import { AlarmCard } from './alarm-card';
import { DeliveryNotice } from './delivery-notice';
import { useAlarms } from './use-alarms';

type AlarmsSectionProps = {
  /** Shared with the night's recordings, so that a preview stops them. */
  sound: SoundPlayer;
};

export function AlarmsSection({ sound }: AlarmsSectionProps) {
  const { sleep, uxRefresh } = he;
  const control = useAlarms(sound);
  const { list, editing, delivery } = control;
  const { alarms, trouble } = list;
  const { draft } = editing;
  const shown = [...(alarms ?? []), ...(draft?.isNew ? [draft.alarm] : [])];
  return (
    <Stack>
      <SectionHeader title={uxRefresh.alarmTitle} subtitle={uxRefresh.alarmSubtitle} />
      {shown.map((alarm) => (
        <AlarmCard key={alarm.id} alarm={alarm} control={control} />
      ))}
      <Button
        variant="secondary"
        label={sleep.alarmAdd}
        disabled={!alarms || draft !== null || alarms.length >= MAX_ALARMS}
        onPress={editing.add}
      />
      {editing.isSaved ? (
        <Txt variant="bodySm" tone="success" aria-live="polite">
          {uxRefresh.alarmSaved}
        </Txt>
      ) : null}
      {trouble ? (
        <Txt variant="bodySm" tone="danger" aria-live="polite">
          {trouble === 'not-read' ? sleep.alarmsNotRead : sleep.alarmSaveFailed}
        </Txt>
      ) : null}
      {alarms?.every(({ enabled }) => !enabled) ? (
        <Txt variant="bodySm">{sleep.alarmNoEnabled}</Txt>
      ) : null}
      <Txt variant="caption" tone="muted">
        {sleep.alarmBackgroundNote}
      </Txt>
      <DeliveryNotice status={delivery.status} />
    </Stack>
  );
}
