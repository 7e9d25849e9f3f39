import { useRouter } from 'expo-router';
import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { permissionsFor } from '@/permissions/permissions-address';
import { useApp } from '@/screen/use-app';
import type { Readiness } from '@/sleep/screen/use-readiness';
import { Button, Card, MoonIcon, Row, Stack, space, ToggleRow, Txt } from '@/ui';
import { NightTheme } from '../night-theme';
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
    // The card is as dark as the night in every theme, and so is what stands on it.
    <NightTheme isDark>
      <Card variant="brand">
        <Stack gap={space.xl}>
          <Row align="flex-start" gap={space.md}>
            <Stack gap={space.xs} style={styles.texts}>
              <Txt variant="h1" weight="black">
                {sleep.goodNight}
              </Txt>
              <Txt tone="muted">{sleep.goodNightBody}</Txt>
            </Stack>
            <MoonIcon size={28} />
          </Row>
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
              onAction={() => router.push(permissionsFor('microphone'))}
            />
          ) : null}
        </Stack>
      </Card>
    </NightTheme>
  );
}

const styles = StyleSheet.create({ texts: { flex: 1, minWidth: 0 } });
