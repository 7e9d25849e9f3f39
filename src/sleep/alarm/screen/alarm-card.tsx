import { type ComponentRef, useEffect, useEffectEvent, useRef } from 'react';
import { View } from 'react-native';
import { system } from '@/platform/system';
import { Card, Stack, useScrollTo, useTheme } from '@/ui';
import type { SleepAlarm } from '../sleep-alarms';
import { AlarmEditor } from './alarm-editor';
import { AlarmHeader } from './alarm-header';
import { SavedAlarmButtons } from './saved-alarm-buttons';
import type { Alarms } from './use-alarms';

export type AlarmCardProps = { alarm: SleepAlarm; control: Alarms };

/** A saved alarm, or the editor with its draft. */
export function AlarmCard({ alarm, control }: AlarmCardProps) {
  const { colors } = useTheme();
  const { draft: open } = control.editing;
  const draft = open?.alarm.id === alarm.id ? open : null;
  const isEdited = draft !== null;

  const card = useRef<ComponentRef<typeof View>>(null);
  const scrollHere = useScrollTo(card);
  const showFromTop = useEffectEvent(() => {
    scrollHere();
    if (card.current) system.focusOn(card.current);
  });
  // The editor is as high as the screen. Without scrolling, its time wheel would be out of sight when
  // it opens, and the card when it closes.
  useEffect(() => {
    if (!isEdited) return;
    showFromTop();
    return () => showFromTop();
  }, [isEdited]);

  return (
    <View ref={card}>
      <Card style={isEdited && { borderWidth: 2, borderColor: colors.action }}>
        <Stack>
          <AlarmHeader alarm={draft?.alarm ?? alarm} draft={draft} control={control} />
          {draft ? (
            <AlarmEditor draft={draft} control={control} />
          ) : (
            <SavedAlarmButtons alarm={alarm} control={control} />
          )}
        </Stack>
      </Card>
    </View>
  );
}
