import { useRouter } from 'expo-router';
import { StyleSheet } from 'react-native';
import { useApp } from '@/shell/use-app';
import { sleepAlarmTestMessageKey, sleepAlarmTestNeedsSettings } from '@/sleep/alarm/alarm-test';
import { Button, Row, Stack, space, Txt } from '@/ui';
import type { AlarmCardProps } from './alarm-card';

/** To change a saved alarm, or to hear it as it will ring. */
export function SavedAlarmButtons({ alarm, control: { editing, testing } }: AlarmCardProps) {
  const { sleep } = useApp().strings;
  const isBusy = editing.draft !== null;
  return (
    <Stack>
      <Row wrap>
        <Button
          variant="secondary"
          fullWidth={false}
          style={styles.button}
          label={sleep.alarmEdit}
          disabled={isBusy}
          onPress={() => editing.edit(alarm)}
        />
        {alarm.enabled ? (
          <Button
            variant="ghost"
            fullWidth={false}
            style={styles.button}
            label={sleep.alarmTest}
            loading={testing.isRunning}
            disabled={isBusy}
            onPress={() => testing.run(alarm.id)}
          />
        ) : null}
      </Row>
      {testing.result?.alarmId === alarm.id ? <TestResult {...testing.result} /> : null}
    </Stack>
  );
}

type TestResultProps = Pick<NonNullable<AlarmCardProps['control']['testing']['result']>, 'status'>;

function TestResult({ status }: TestResultProps) {
  const { sleep } = useApp().strings;
  const router = useRouter();
  return (
    <>
      <Txt
        variant="caption"
        tone={status === 'scheduled' ? 'default' : 'danger'}
        aria-live="polite"
      >
        {sleep[sleepAlarmTestMessageKey(status)]}
      </Txt>
      {sleepAlarmTestNeedsSettings(status) ? (
        <Button
          variant="secondary"
          label={sleep.openPermissions}
          onPress={() => router.push('/settings/permissions')}
        />
      ) : null}
    </>
  );
}

// Both in one line, so that the card grows by nothing when its alarm is turned on.
const styles = StyleSheet.create({ button: { paddingHorizontal: space.md } });
