import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { useAction } from '@/screen/use-action';
import { useApp } from '@/screen/use-app';
import { setRestDay } from '@/store/day-plans';
import { Button, Card, Row, Stack, space, Txt } from '@/ui';

export function RestDayCard({ isResting }: { isResting: boolean }) {
  const { store, session, today: day, stepsTarget, plannedWorkoutId } = useApp();
  const { today } = he;
  const { run: toggle, running } = useAction(async () => {
    const plan = { isRest: !isResting, stepsTarget, workoutId: plannedWorkoutId };
    await setRestDay(store, session.ownerId, day, plan);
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
