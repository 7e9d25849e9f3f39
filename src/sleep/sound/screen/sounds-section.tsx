/*
 * Presents the audio of one night: a note if the recording is partial, a button that opens the
 * details, and a general note. The details combine recordings, timeline and sound list, which all
 * use the one player passed in. That player outlives this section, so the section stops it when it
 * is unmounted.
 */
import { useEffect, useState } from 'react';
import { he } from '@/i18n/he';
import { ClockZone } from '@/screen/use-format-clock';
import { audioSpan, isRecordingPartial, sleepFacts } from '@/sleep/report/night-facts';
import type { ShownNight } from '@/sleep/screen/read-shown-night';
import type { SoundPlayer } from '@/sleep/screen/use-sound-player';
import { Banner, Button, Card, SectionHeader, Stack, space, Txt } from '@/ui';
import { Recordings } from './recordings';
import { SoundList } from './sound-list';
import { SoundTrack } from './sound-track';

type SoundsSectionProps = { shown: ShownNight; sound: SoundPlayer };

/** The recordings and sounds of a night, collapsed until asked for. */
export function SoundsSection({ shown, sound }: SoundsSectionProps) {
  const { sleep } = he;
  // The details are mounted only while open. Closing them doesn't stop the sound, because the
  // cleanup belongs to this component and not to them.
  const [isOpen, setOpen] = useState(false);
  // Taken out of `sound` so that the effect depends on this function alone. With the whole object
  // as the dependency, any new object would run the cleanup and cut off the sound.
  const { stop } = sound;
  // The sections of other days have no button that stops it.
  useEffect(() => () => void stop(), [stop]);
  const { night, recordings } = shown;
  // A night may be missing although there are recordings or sounds, so it is checked here and
  // again for the time zone.
  const timeline = night && sleepFacts(night).timeline;
  return (
    <Stack>
      <SectionHeader title={sleep.soundsTitle} subtitle={sleep.soundsBody} />
      {isRecordingPartial(recordings, timeline) ? (
        <Txt variant="caption" tone="muted">
          {sleep.recordingPartialNote}
        </Txt>
      ) : null}
      <Button
        variant="secondary"
        aria-expanded={isOpen}
        label={isOpen ? sleep.hideSoundDetails : sleep.showSoundDetails}
        onPress={() => setOpen(!isOpen)}
      />
      {isOpen ? (
        <ClockZone value={night?.timezone}>
          <SoundDetails shown={shown} sound={sound} />
        </ClockZone>
      ) : null}
      <Banner title={sleep.soundsTitle} body={sleep.noApneaNote} />
    </Stack>
  );
}

/**
 * Has to stay inside `ClockZone`, since the recordings, the timeline and the list below format
 * their times with `useFormatClock`.
 */
function SoundDetails({ shown, sound }: SoundsSectionProps) {
  const { sleep } = he;
  const { sounds, recordings } = shown;
  // Without a span the timeline is left out, and the list of sounds still appears.
  const span = audioSpan(shown);
  // The preview of an alarm is played by the same player.
  const hasFailed = sound.failed !== null && sound.failed !== 'preview';
  // One clip is enough, even if no recording is left. Without any audio a note is shown, but the
  // sounds are listed all the same.
  const hasAudio = recordings.length > 0 || sounds.some(({ clipPath }) => clipPath);
  return (
    <Card>
      <Stack gap={space.xl}>
        {recordings.length > 0 ? <Recordings recordings={recordings} sound={sound} /> : null}
        {hasFailed ? (
          <Txt variant="caption" tone="danger" aria-live="polite">
            {sleep.recordingUnavailable}
          </Txt>
        ) : null}
        {hasAudio ? null : (
          <Txt variant="caption" tone="muted">
            {sleep.recordingNotAvailableForNight}
          </Txt>
        )}
        {sounds.length > 0 ? (
          <Stack>
            <Stack gap={space.xxs}>
              <Txt weight="bold">{sleep.recordingHighlightsTitle}</Txt>
              <Txt variant="caption" tone="muted">
                {sleep.recordingHighlightsOnlyNote}
              </Txt>
            </Stack>
            {span ? <SoundTrack shown={shown} span={span} sound={sound} /> : null}
            <SoundList sounds={sounds} recordings={recordings} sound={sound} />
          </Stack>
        ) : (
          <Txt>{sleep.soundsNone}</Txt>
        )}
        <Txt variant="caption" tone="muted">
          {sleep.clipExpires}
        </Txt>
      </Stack>
    </Card>
  );
}
