import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { BottomBar, Button, Row, space, Txt } from '@/ui';
import type { ViewRef } from '../view-ref';

const MAX_WIDTH = 820;

type WorkoutActionBarProps = {
  /** False while the workout is paused. */
  active: boolean;
  /** True while a change is being stored. */
  busy: boolean;
  failed: boolean;
  finishLabel: string;
  onPause: () => void;
  onResume: () => void;
  onFinish: () => void;
  ref?: ViewRef;
};

/** Pause and finish, always in reach at the bottom. Pausing is never disabled. */
export function WorkoutActionBar(props: WorkoutActionBarProps) {
  const { active, busy, failed, finishLabel, onPause, onResume, onFinish, ref } = props;
  const { workout, workoutContinuity, workoutStudio } = he;
  return (
    <BottomBar
      ref={ref}
      maxWidth={MAX_WIDTH}
      aria-label={workoutContinuity.actions}
      testID="workout-action-bar"
    >
      {failed ? (
        <Txt variant="bodySm" tone="danger" align="center" role="alert">
          {workoutStudio.saveSessionError}
        </Txt>
      ) : null}
      <Row align="stretch">
        <Button
          variant="secondary"
          label={active ? workout.player.pause : workout.player.resume}
          disabled={!active && busy}
          onPress={active ? onPause : onResume}
          testID="workout-pause-resume"
          style={styles.pause}
        />
        <Button
          size="lg"
          label={finishLabel}
          disabled={!active}
          loading={busy}
          onPress={onFinish}
          testID="workout-complete-step"
          style={styles.finish}
        />
      </Row>
    </BottomBar>
  );
}

const styles = StyleSheet.create({
  pause: { flex: 1, alignSelf: 'stretch', paddingHorizontal: 0 },
  finish: { flex: 2, minHeight: 72, paddingHorizontal: space.sm },
});
