import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { InlineNotice, PermissionNotice } from '@/sleep/tonight/screen/inline-notice';
import { Button, Row, Stack, space } from '@/ui';
import type { AlarmDeliveryStatus } from '../alarm-delivery';
import { sleepAlarmTestMessageKey, sleepAlarmTestNeedsSettings } from '../alarm-test';
import type { AlarmCardProps } from './alarm-card';

/** The edit and test buttons of a saved alarm. */
export function SavedAlarmButtons({ alarm, control: { editing, testing } }: AlarmCardProps) {
  const { sleep } = he;
  const isEditing = editing.draft !== null;
  return (
    <Stack>
      <Row wrap>
        <Button
          variant="secondary"
          fullWidth={false}
          style={styles.button}
          label={sleep.alarmEdit}
          accessibilityLabel={`${sleep.alarmEdit}, ${alarm.wakeTime}`}
          disabled={isEditing}
          onPress={() => editing.edit(alarm)}
        />
        {alarm.enabled ? (
          <Button
            variant="ghost"
            fullWidth={false}
            style={styles.button}
            label={sleep.alarmTest}
            accessibilityLabel={`${sleep.alarmTest}, ${alarm.wakeTime}`}
            loading={testing.isRunning}
            disabled={isEditing}
            onPress={() => testing.run(alarm.id)}
          />
        ) : null}
      </Row>
      {testing.result?.alarmId === alarm.id ? <TestResult status={testing.result.status} /> : null}
    </Stack>
  );
}

function TestResult({ status }: { status: AlarmDeliveryStatus }) {
  const Notice = sleepAlarmTestNeedsSettings(status) ? PermissionNotice : InlineNotice;
  const text = he.sleep[sleepAlarmTestMessageKey(status)];
  return <Notice text={text} tone={status === 'scheduled' ? 'default' : 'danger'} />;
}

// Both buttons fit into one line, so that the card keeps its height when the alarm is turned on.
const styles = StyleSheet.create({ button: { paddingHorizontal: space.md } });
