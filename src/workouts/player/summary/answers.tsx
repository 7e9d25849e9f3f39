import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { Card, Chip, Row, Stack, space, TextField, Txt, useTheme } from '@/ui';
import type { WorkoutAnswers } from '../session/workout-persistence';

type AnswerProps = {
  answers: WorkoutAnswers;
  onChange: (change: Partial<WorkoutAnswers>) => void;
};

const DIFFICULTIES = [
  { difficulty: 'easy', label: 'difficultyEasy' },
  { difficulty: 'right', label: 'difficultyRight' },
  { difficulty: 'hard', label: 'difficultyHard' },
] as const;

/** High enough for the whole placeholder. */
const NOTE_HEIGHT = 96;

/** The difficulty, and a private note on discomfort. */
export function DifficultyCard({ answers: { difficulty, discomfortNote }, onChange }: AnswerProps) {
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
              onPress={() => onChange({ difficulty: choice.difficulty })}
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
          onChangeText={(text) => onChange({ discomfortNote: text })}
          style={[styles.note, { minHeight: NOTE_HEIGHT * textScale }]}
        />
      </Stack>
    </Card>
  );
}

/** Whether to share the workout with friends, who can't see it yet. */
export function SharingCard({ answers: { isShared }, onChange }: AnswerProps) {
  const { common, privacy } = he;
  return (
    <Card>
      <Stack gap={space.xs}>
        <Row wrap justify="space-between">
          <Txt weight="bold">{privacy.shareWorkouts}</Txt>
          <Chip
            label={isShared ? common.shared : common.private}
            selected={isShared}
            onPress={() => onChange({ isShared: !isShared })}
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
    // Browsers take the direction from the text, which is missing in an empty field.
    writingDirection: 'rtl',
  },
});
