import { StyleSheet } from 'react-native';
import { useAction } from '@/shell/use-action';
import { useApp } from '@/shell/use-app';
import { setRestDay } from '@/store/day-plans';
import { Button, Card, Row, Stack, space, Txt } from '@/ui';

export function RestDayCard({ isResting }: { isResting: boolean }) {
  const { store, session, strings, today: day, stepsTarget, plannedWorkoutId, refresh } = useApp();
  const { today } = strings;
  const { run: toggle, running } = useAction(async () => {
    const plan = { isRest: !isResting, stepsTarget, workoutId: plannedWorkoutId };
    await setRestDay(store, session.ownerId, day, plan);
    refresh();
  });
  return (
    <Card variant={isResting ? 'outline' : 'surface'}>
      <Row wrap gap={space.md}>
        <Stack gap={space.xs} style={styles.texts}>
          <Txt variant="h3" weight="bold">
            {isResting ? today.restTodayOn : today.restToday}
          </Txt>
          <Txt variant="caption" tone="muted">
            {today.restTodayHint}
          </Txt>
        </Stack>
        <Button
          variant={isResting ? 'ghost' : 'secondary'}
          fullWidth={false}
          label={isResting ? today.restTodayUndo : today.restToday}
          loading={running !== null}
          onPress={toggle}
        />
      </Row>
    </Card>
  );
}

const styles = StyleSheet.create({
  texts: { flexGrow: 1, flexShrink: 1, flexBasis: 160 },
});
