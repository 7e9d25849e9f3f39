import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { Card, Chip, Row, Stack, space, TextField, Txt, useTheme } from '@/ui';
import type { WorkoutAnswers } from '../session/keep-workout';

type AnswerProps = {
  answers: WorkoutAnswers;
  onAnswer: (given: Partial<WorkoutAnswers>) => void;
};

const DIFFICULTIES = [
  { difficulty: 'easy', label: 'difficultyEasy' },
  { difficulty: 'right', label: 'difficultyRight' },
  { difficulty: 'hard', label: 'difficultyHard' },
] as const;

/** Room for the whole placeholder. */
const NOTE_HEIGHT = 96;

/** How it was; nobody but the person reads of any discomfort. */
export function Feeling({ answers: { difficulty, discomfortNote }, onAnswer }: AnswerProps) {
  const { workout, workoutStudio } = he;
  const { player } = workout;
  const { textScale } = useTheme();
  return (
    <Card>
      <Stack>
        <Txt variant="h3" weight="bold">
          {player.difficulty}
        </Txt>
        <Row wrap>
          {DIFFICULTIES.map((choice) => (
            <Chip
              key={choice.difficulty}
              label={player[choice.label]}
              selected={choice.difficulty === difficulty}
              onPress={() => onAnswer({ difficulty: choice.difficulty })}
            />
          ))}
        </Row>
        <Stack gap={2}>
          <Txt weight="bold">{player.discomfort}</Txt>
          <Txt variant="caption" tone="muted">
            {player.discomfortHint}
          </Txt>
        </Stack>
        <TextField
          multiline
          label={player.discomfort}
          placeholder={workoutStudio.discomfortPlaceholder}
          maxLength={1000}
          value={discomfortNote}
          onChangeText={(text) => onAnswer({ discomfortNote: text })}
          style={[styles.note, { minHeight: NOTE_HEIGHT * textScale }]}
        />
      </Stack>
    </Card>
  );
}

/** Whether friends are to read of it, once they can. */
export function Sharing({ answers: { isShared }, onAnswer }: AnswerProps) {
  const { common, privacy } = he;
  return (
    <Card>
      <Stack gap={space.xs}>
        <Row wrap justify="space-between">
          <Txt weight="bold">{privacy.shareWorkouts}</Txt>
          <Chip
            label={isShared ? common.shared : common.private}
            selected={isShared}
            onPress={() => onAnswer({ isShared: !isShared })}
          />
        </Row>
        <Txt variant="caption" tone="muted">
          {privacy.workoutsNotShownYet}
        </Txt>
      </Stack>
    </Card>
  );
}

const styles = StyleSheet.create({
  note: {
    paddingVertical: space.md,
    textAlignVertical: 'top',
    // An empty field has no words by which a browser could tell.
    writingDirection: 'rtl',
  },
});
