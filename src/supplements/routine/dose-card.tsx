import { StyleSheet, View } from 'react-native';
import { he } from '@/i18n/he';
import { Banner, Button, Card, Chip, Row, Stack, space, Txt } from '@/ui';
import { isSettled, type SupplementDose } from '../doses';
import { DoseTitle } from './dose-title';
import { ItemDetails } from './item-details';
import { type DoseStatus, doseKey, type Routine } from './use-routine';

type DoseCardProps = {
  dose: SupplementDose;
  /** The one that is to be taken first. */
  isNext: boolean;
  routine: Routine;
  /** Whether more than taking it is offered. */
  isOpen: boolean;
  onToggle: () => void;
  onRecord: (status: DoseStatus | null) => void;
};

export function DoseCard(props: DoseCardProps) {
  const { dose, isNext, routine, isOpen, onToggle, onRecord } = props;
  const { supplements } = he;
  const { item, log, reminder, time } = dose;
  // Who cannot see the card has to know which of the day's doses a button is about.
  const name = time && reminder && reminder.times.length > 1 ? `${item.name}, ${time}` : item.name;
  const outcome = routine.outcome?.about === doseKey(dose) ? routine.outcome : null;
  const more = log ? supplements.updateLog : supplements.showOptions;
  const choices: [DoseStatus | null, string][] = [
    ['skipped', supplements.skipAction],
    ['postponed', supplements.postponeAction],
  ];
  // Until then it has a button of its own.
  if (isSettled(log)) choices.unshift(['taken', supplements.tookAction]);
  if (log) choices.push([null, supplements.undoLog]);
  return (
    <Card style={styles.card}>
      <Stack>
        <Stack gap={space.xs}>
          <DoseTitle dose={dose} />
          <ItemDetails item={item} reminder={reminder} />
        </Stack>
        <Row wrap align="stretch">
          {isSettled(log) ? null : (
            <Button
              variant={isNext ? 'primary' : 'secondary'}
              label={supplements.tookAction}
              accessibilityLabel={`${supplements.tookAction}, ${name}`}
              loading={routine.busy === doseKey(dose)}
              disabled={routine.busy !== null}
              onPress={() => onRecord('taken')}
              style={styles.button}
            />
          )}
          {isSettled(log) && outcome?.success ? (
            <View aria-live="polite" style={styles.button}>
              <Txt variant="bodySm" tone="success" align="center">
                {outcome.success}
              </Txt>
            </View>
          ) : null}
          <Button
            variant="ghost"
            label={isOpen ? supplements.hideOptions : more}
            accessibilityLabel={`${isOpen ? supplements.hideOptions : more}, ${name}`}
            onPress={onToggle}
            style={styles.button}
          />
        </Row>
        {isOpen ? (
          <Row wrap>
            {choices.map(([status, label]) => (
              <Chip
                key={label}
                label={label}
                accessibilityLabel={`${label}, ${name}`}
                selected={log?.status === status}
                onPress={() => onRecord(status)}
              />
            ))}
          </Row>
        ) : null}
        {log?.status === 'postponed' && outcome?.success ? (
          <Txt variant="bodySm" tone="success" aria-live="polite">
            {outcome.success}
          </Txt>
        ) : null}
        {outcome?.failure ? <Banner tone="danger" title={outcome.failure} /> : null}
      </Stack>
    </Card>
  );
}

const styles = StyleSheet.create({
  card: { padding: space.lg },
  button: { flexGrow: 1, flexBasis: 130, alignSelf: 'auto', justifyContent: 'center' },
});
