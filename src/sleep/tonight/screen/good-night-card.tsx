import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import type { Readiness } from '@/sleep/screen/use-readiness';
import { Button, ToggleRow, Txt } from '@/ui';
import { InlineNotice, PermissionNotice } from './inline-notice';
import { NightCard, NightCardHeader } from './night-card';
import { NightProblems } from './night-problems';

/** Starts a night, and switches its sound recording on or off. */
export function GoodNightCard({ readiness }: { readiness: Readiness }) {
  const { tonight } = useApp();
  const { sleep, common } = he;
  const { sound, working } = tonight;
  const { motion, mayRecord } = readiness;
  const offNote = motion === 'unavailable' ? undefined : sleep.listenOffNote;
  const isKnown = tonight.night !== undefined && sound.isOn !== null;
  return (
    <NightCard>
      <NightCardHeader title={sleep.goodNight}>
        <Txt tone="muted">{sleep.goodNightBody}</Txt>
      </NightCardHeader>
      <Button
        size="lg"
        label={sleep.goodNight}
        loading={working !== null || sound.isSaving}
        disabled={!isKnown || sound.hasFailed || tonight.hasJustEnded}
        onPress={tonight.start}
      />
      <NightProblems />
      <ToggleRow
        title={sleep.listenToggle}
        subtitle={sound.isOn ? sleep.listenOnNote : offNote}
        value={sound.isOn === true}
        disabled={sound.isOn === null || sound.isSaving}
        onValueChange={sound.change}
      />
      {sound.hasFailed ? (
        <InlineNotice
          text={sleep.soundPreferenceSaveFailed}
          actionLabel={common.retry}
          onAction={sound.retry}
        />
      ) : null}
      {/* Without a motion sensor, MotionNotice mentions the microphone too. */}
      {sound.isOn && !mayRecord && motion !== 'unavailable' ? (
        <PermissionNotice text={sleep.micDenied} />
      ) : null}
    </NightCard>
  );
}
