import { useRouter } from 'expo-router';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import type { Readiness } from '@/sleep/screen/use-readiness';
import { Button, ToggleRow, Txt } from '@/ui';
import { NightCard, NightHead } from './night-card';
import { Remark } from './remark';
import { NightTroubles } from './troubles';

/** The one thing to press in the evening. */
export function GoodNightCard({ readiness }: { readiness: Readiness }) {
  const { tonight } = useApp();
  const { sleep, common } = he;
  const { sound, working } = tonight;
  const { motion, mayRecord } = readiness;
  const router = useRouter();
  const isKnown = tonight.night !== undefined && sound.isOn !== null;
  return (
    <NightCard>
      <NightHead title={sleep.goodNight}>
        <Txt tone="muted">{sleep.goodNightBody}</Txt>
      </NightHead>
      <Button
        size="lg"
        label={sleep.goodNight}
        loading={working !== null || sound.isSaving}
        disabled={!isKnown || sound.hasFailed}
        onPress={tonight.start}
      />
      <NightTroubles />
      <ToggleRow
        title={sleep.listenToggle}
        subtitle={sound.isOn ? sleep.listenOnNote : sleep.listenOffNote}
        value={sound.isOn === true}
        disabled={sound.isOn === null || sound.isSaving}
        onValueChange={sound.change}
      />
      {sound.hasFailed ? (
        <Remark
          text={sleep.soundPreferenceSaveFailed}
          actionLabel={common.retry}
          onAction={sound.retry}
        />
      ) : null}
      {/* The notice below speaks of both where the phone feels nothing either. */}
      {sound.isOn && !mayRecord && motion !== 'unavailable' ? (
        <Remark
          text={sleep.micDenied}
          actionLabel={sleep.openPermissions}
          onAction={() => router.push('/settings/permissions')}
        />
      ) : null}
    </NightCard>
  );
}
