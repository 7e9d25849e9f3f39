import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { formatDate, ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import type { SupplementRow } from '@/store/tables/supplements';
import { Badge, Banner, Button, Card, Row, Stack, space, Txt } from '@/ui';
import { RemoveConfirmation } from './remove-confirmation';
import { kindOf, ringingState, scheduleText } from './schedule-text';
import type { TabProps } from './use-routine';

/** One item of the routine: when it is taken, and whether the phone rings for it. */
export function ItemCard({ item, routine, day }: TabProps & { item: SupplementRow }) {
  const { settings } = useApp();
  const { supplements } = he;
  const [isRemoving, setRemoving] = useState(false);
  const { lastSync, outcome } = routine;
  const reminder = day.reminders.find(({ supplementId }) => supplementId === item.id);
  const next = day.next[item.id];
  const isSwitchedOn = settings.notifications.supplements;
  const ringing = ringingState({ reminder, isSwitchedOn, lastSync, isAllowed: day.isAllowed });
  return (
    <Card style={styles.card}>
      <Stack>
        <Stack gap={space.xs}>
          <Row wrap justify="space-between">
            <Badge label={kindOf(reminder)} />
            <Badge
              tone={ringing === 'reminderOn' ? 'success' : 'neutral'}
              label={supplements[ringing]}
            />
          </Row>
          <Txt variant="h3" weight="bold">
            {item.name}
          </Txt>
          {item.instruction ? (
            <Txt variant="bodySm" tone="muted">
              {item.instruction}
            </Txt>
          ) : null}
        </Stack>
        <Stack gap={2}>
          <Txt>{scheduleText(reminder)}</Txt>
          {next ? (
            <Txt variant="bodySm" tone="muted">
              {`${supplements.nextReminder}: ${formatDate(next.date)} · ${ltr(next.time)}`}
            </Txt>
          ) : null}
        </Stack>
        {isRemoving ? (
          <RemoveConfirmation
            isBusy={routine.busy === item.id}
            isDisabled={routine.busy !== null}
            onConfirm={() => routine.remove(item)}
            onCancel={() => setRemoving(false)}
          />
        ) : (
          <Row wrap>
            <Button
              variant="secondary"
              label={supplements.editItem}
              accessibilityLabel={`${supplements.editItem}, ${item.name}`}
              onPress={() => routine.openEditor(item)}
              style={styles.button}
            />
            <Button
              variant="ghost"
              label={supplements.remove}
              accessibilityLabel={`${supplements.remove}, ${item.name}`}
              onPress={() => setRemoving(true)}
              style={styles.button}
            />
          </Row>
        )}
        {outcome?.target === item.id && outcome.failure ? (
          <Banner tone="danger" title={outcome.failure} />
        ) : null}
      </Stack>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { padding: space.lg },
  button: { flexGrow: 1, flexBasis: 120, alignSelf: 'auto' },
});
