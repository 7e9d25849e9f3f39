import { StyleSheet } from 'react-native';
import { ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { Badge, Banner, Button, Card, Chip, Row, Stack, space, Txt } from '@/ui';
import { doseKey, isSettled, type SupplementDose } from '../doses';
import { LogBadge } from './log-badge';
import { kindOf } from './schedule-text';
import type { DoseStatus, Routine } from './use-routine';

type DoseCardProps = {
  dose: SupplementDose;
  routine: Routine;
  /** Whether the options are shown. */
  isOpen: boolean;
  onToggle: () => void;
  onRecord: (status: DoseStatus) => void;
};

export function DoseCard({ dose, routine, isOpen, onToggle, onRecord }: DoseCardProps) {
  const { common, supplements } = he;
  const { item, date, log, reminder, time } = dose;
  const yesterday = date === routine.date ? null : common.yesterday;
  const hour = time ? ltr(time) : supplements.manualLog;
  // Tells screen readers which of the item's doses a button belongs to.
  const ownTime = reminder && reminder.times.length > 1 ? time : null;
  const name = [item.name, yesterday, ownTime].filter(Boolean).join(', ');
  const outcome = routine.outcome?.target === doseKey(dose) ? routine.outcome : null;
  const more = log ? supplements.updateLog : supplements.showOptions;
  const choices: [DoseStatus, string][] = [
    ['taken', supplements.tookAction],
    ['skipped', supplements.skipAction],
    ['postponed', supplements.postponeAction],
  ];

  return (
    <Card style={styles.card}>
      <Stack>
        <Stack gap={space.xs}>
          <Row wrap>
            <Badge tone="info" label={yesterday ? `${yesterday} · ${hour}` : hour} />
            <Txt variant="bodySm" tone="muted" style={styles.wide}>
              {kindOf(reminder)}
            </Txt>
            {log ? <LogBadge log={log} /> : null}
          </Row>
          {/* The confirmation has its place here, so that it doesn't move the buttons below. */}
          <Row wrap justify="space-between" gap={space.xs}>
            <Txt variant="h3" weight="bold">
              {item.name}
            </Txt>
            {outcome?.success ? (
              <Txt variant="bodySm" tone="success" aria-live="polite">
                {outcome.success}
              </Txt>
            ) : null}
          </Row>
          {item.instruction ? (
            <Txt variant="bodySm" tone="muted">
              {item.instruction}
            </Txt>
          ) : null}
        </Stack>
        <Row wrap align="stretch">
          {isSettled(log) ? null : (
            <Button
              label={supplements.tookAction}
              accessibilityLabel={`${supplements.tookAction}, ${name}`}
              loading={routine.busy === doseKey(dose)}
              disabled={routine.busy !== null}
              onPress={() => onRecord('taken')}
              style={styles.button}
            />
          )}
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
                key={status}
                label={label}
                accessibilityLabel={`${label}, ${name}`}
                selected={log?.status === status}
                onPress={() => onRecord(status)}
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
  wide: { flexGrow: 1, flexShrink: 1 },
  button: { flexGrow: 1, flexBasis: 130, alignSelf: 'auto', justifyContent: 'center' },
});
