import { useState } from 'react';
import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';
import { useAsyncData } from '@/screen/use-async-data';
import { ALARM_SOUNDS, type AlarmSound } from '@/sleep/alarm-sounds';
import type { OneSound } from '@/sleep/screen/use-one-sound';
import { Button, Chip, Row, Txt } from '@/ui';
import { alarmAudioAvailable, playAlarm } from '../play-alarm';
import { alarmSoundLabel } from '../sound-label';
import { EditorPart } from './editor-part';

const isOfMorning = (sound: AlarmSound) => sound.startsWith('qiv_');
const MORNING = ALARM_SOUNDS.filter(isOfMorning);
const CLASSIC = ALARM_SOUNDS.filter((sound) => !isOfMorning(sound));

type AlarmSoundChoiceProps = {
  chosen: AlarmSound;
  onChange(sound: AlarmSound): void;
  sound: OneSound;
};

export function AlarmSoundChoice({ chosen, onChange, sound }: AlarmSoundChoiceProps) {
  const { sleep, uxRefresh } = he;
  // The chosen one can always be seen.
  const [showsClassic, setShowsClassic] = useState(!isOfMorning(chosen));
  const { data: canPlay } = useAsyncData(alarmAudioAvailable, []);

  const chips = (sounds: readonly AlarmSound[]) => (
    <Row wrap>
      {sounds.map((one) => (
        <Chip
          key={one}
          label={alarmSoundLabel(one) ?? one}
          selected={one === chosen}
          onPress={() => {
            void sound.stop();
            onChange(one);
          }}
        />
      ))}
    </Row>
  );
  return (
    <EditorPart title={sleep.alarmSound} hint={uxRefresh.alarmNewSounds}>
      {chips(MORNING)}
      {showsClassic ? (
        <>
          <Txt variant="caption" tone="muted">
            {uxRefresh.alarmClassicSounds}
          </Txt>
          {chips(CLASSIC)}
        </>
      ) : null}
      <Txt variant="bodySm">
        {fill(uxRefresh.alarmSelectedSound, { sound: alarmSoundLabel(chosen) ?? '' })}
      </Txt>
      <Row wrap>
        {canPlay ? (
          <Button
            variant="secondary"
            fullWidth={false}
            label={sound.playing === 'preview' ? sleep.alarmStop : sleep.alarmPreview}
            accessibilityHint={sleep.alarmPreviewHint}
            onPress={() => sound.toggle('preview', () => playAlarm(chosen, 0))}
          />
        ) : null}
        <Button
          variant="ghost"
          fullWidth={false}
          aria-expanded={showsClassic}
          label={showsClassic ? uxRefresh.alarmLessSounds : uxRefresh.alarmMoreSounds}
          onPress={() => setShowsClassic(!showsClassic)}
        />
      </Row>
      {canPlay ? (
        <Txt variant="caption" tone="muted">
          {sleep.alarmPreviewHint}
        </Txt>
      ) : null}
    </EditorPart>
  );
}
