import { useState } from 'react';
import { fill } from '@/i18n/fill';
import { he } from '@/i18n/he';
import { useAsyncData } from '@/screen/use-async-data';
import type { SoundPlayer } from '@/sleep/screen/use-sound-player';
import { Button, Chip, Row, Txt } from '@/ui';
import { type AlarmSound, alarmSoundLabel, CLASSIC_SOUNDS, MORNING_SOUNDS } from '../alarm-sounds';
import { alarmAudioAvailable, playAlarm } from '../play-alarm';
import { EditorSection } from './editor-section';

type AlarmSoundChoiceProps = {
  chosen: AlarmSound;
  onChange(sound: AlarmSound): void;
  sound: SoundPlayer;
};

export function AlarmSoundChoice({ chosen, onChange, sound }: AlarmSoundChoiceProps) {
  const { sleep, uxRefresh } = he;
  // Open from the start if the chosen sound is among them.
  const [showsClassic, setShowsClassic] = useState(CLASSIC_SOUNDS.includes(chosen));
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
    <EditorSection title={sleep.alarmSound} hint={uxRefresh.alarmNewSounds}>
      {chips(MORNING_SOUNDS)}
      <Button
        variant="ghost"
        aria-expanded={showsClassic}
        label={showsClassic ? uxRefresh.alarmLessSounds : uxRefresh.alarmMoreSounds}
        onPress={() => setShowsClassic(!showsClassic)}
      />
      {showsClassic ? (
        <>
          <Txt variant="caption" tone="muted">
            {uxRefresh.alarmClassicSounds}
          </Txt>
          {chips(CLASSIC_SOUNDS)}
        </>
      ) : null}
      <Txt variant="bodySm">
        {fill(uxRefresh.alarmSelectedSound, { sound: alarmSoundLabel(chosen) ?? '' })}
      </Txt>
      {canPlay ? (
        <>
          <Button
            variant="secondary"
            label={sound.playing === 'preview' ? sleep.alarmStop : sleep.alarmPreview}
            accessibilityHint={sleep.alarmPreviewHint}
            onPress={() => sound.toggle('preview', () => playAlarm(chosen, 0))}
          />
          <Txt variant="caption" tone="muted">
            {sleep.alarmPreviewHint}
          </Txt>
        </>
      ) : null}
    </EditorSection>
  );
}
