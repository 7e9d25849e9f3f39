import { StyleSheet, View } from 'react-native';
import { ltr } from '@/i18n/format';
import { useApp } from '@/shell/use-app';
import { Badge, Banner, Button, Card, Chip, Row, Stack, space, Txt } from '@/ui';
import { isSettled, type SupplementDose } from '../doses';
import { ItemTexts } from './item-texts';
import { KindBadge } from './kind-badge';
import { LogBadge } from './log-badge';
import { type DoseStatus, doseKey, type Routine } from './use-routine';

type DoseCardProps = {
  dose: SupplementDose;
  /** The one that is to be taken first. */
  isNext: boolean;
  routine: Routine;
  /** Whether more than taking it is offered. */
  isOpen: boolean;
  onToggle: () => void;
};

export function DoseCard({ dose, isNext, routine, isOpen, onToggle }: DoseCardProps) {
  const { supplements } = useApp().strings;
  const { item, time, log, reminder } = dose;
  const { busy } = routine;
  const outcome = routine.outcome?.about === doseKey(dose) ? routine.outcome : null;
  const choices: [DoseStatus, string][] = [
    ['taken', supplements.tookAction],
    ['skipped', supplements.skipAction],
    ['postponed', supplements.postponeAction],
  ];
  const record = async (status: DoseStatus) => {
    if (isOpen) onToggle();
    await routine.record(dose, status);
  };
  return (
    <Card style={styles.card}>
      <Stack>
        <Row justify="space-between">
          <Row wrap style={styles.badges}>
            <Badge tone="info" label={time ? ltr(time) : supplements.manualLog} />
            <KindBadge reminder={reminder} />
          </Row>
          {log ? <LogBadge log={log} /> : null}
        </Row>
        <ItemTexts item={item} />
        <Row wrap>
          {isSettled(log) ? (
            // In the place of the button, so that nothing moves under the finger.
            <View aria-live="polite" style={styles.place}>
              {outcome && !outcome.failure ? (
                <Txt variant="bodySm" tone="success">
                  {supplements.logged}
                </Txt>
              ) : null}
            </View>
          ) : (
            <Button
              variant={isNext ? 'primary' : 'secondary'}
              label={supplements.tookAction}
              accessibilityLabel={`${supplements.tookAction}, ${item.name}`}
              loading={busy === doseKey(dose)}
              disabled={busy !== null}
              onPress={() => record('taken')}
              style={styles.place}
            />
          )}
          <Button
            variant="ghost"
            label={
              isOpen
                ? supplements.hideOptions
                : log
                  ? supplements.updateLog
                  : supplements.showOptions
            }
            onPress={onToggle}
            style={styles.place}
          />
        </Row>
        {isOpen ? (
          <Row wrap>
            {choices.map(([status, label]) => (
              <Chip
                key={status}
                label={label}
                selected={log?.status === status}
                onPress={() => record(status)}
              />
            ))}
          </Row>
        ) : null}
        {outcome?.failure ? <Banner tone="danger" title={outcome.failure} /> : null}
      </Stack>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { padding: space.lg },
  badges: { flexShrink: 1 },
  place: { flexGrow: 1, flexBasis: 130, alignSelf: 'auto', justifyContent: 'center' },
});
