import { StyleSheet } from 'react-native';
import { Path } from 'react-native-svg';
import { he } from '@/i18n/he';
import {
  Button,
  Card,
  Chip,
  Divider,
  IconFrame,
  IconTile,
  Row,
  Stack,
  space,
  ToggleRow,
  Txt,
  useTheme,
} from '@/ui';
import type { WorkoutFeedback } from '../../engine/use-workout-feedback';
import type { FeedbackStatus } from '../../engine/workout-feedback';

const STATUS_TEXTS = {
  idle: 'systemVoiceNote',
  loading: 'voiceLoading',
  speaking: 'speaking',
  error: 'narrationError',
  unavailable: 'noHebrewVoice',
} as const satisfies Record<FeedbackStatus, string>;

const RATES = [
  { rate: 0.75, label: 'rateGentle' },
  { rate: 0.9, label: 'rateNatural' },
] as const;

type AudioSettingsProps = {
  feedback: WorkoutFeedback;
  /** Offers to repeat the current step, while a workout runs. */
  active?: boolean;
};

/** Switches for the narration and the cue sounds. */
export function AudioSettings({ feedback, active = false }: AudioSettingsProps) {
  const { workoutStudio } = he;
  const { colors } = useTheme();
  const { narration, rate, status, sounds, cueError } = feedback;
  return (
    <Card>
      <Stack>
        <Row gap={space.md}>
          <IconTile size={44} color={colors.surfaceAlt}>
            <SpeakerIcon />
          </IconTile>
          <Stack gap={2} style={styles.texts}>
            <Txt variant="h3" weight="bold">
              {workoutStudio.audioTitle}
            </Txt>
            <Txt variant="caption" tone="muted">
              {workoutStudio.audioSubtitle}
            </Txt>
          </Stack>
        </Row>
        <ToggleRow
          title={workoutStudio.narration}
          subtitle={workoutStudio.narrationHint}
          value={narration}
          onValueChange={feedback.toggleNarration}
        />
        {narration ? (
          <Stack>
            <Row wrap>
              {RATES.map((choice) => (
                <Chip
                  key={choice.rate}
                  label={workoutStudio[choice.label]}
                  selected={choice.rate === rate}
                  onPress={() => feedback.setRate(choice.rate)}
                />
              ))}
            </Row>
            <Txt variant="caption" tone="muted" aria-live="polite">
              {workoutStudio[STATUS_TEXTS[status]]}
            </Txt>
            {active ? (
              <Button variant="secondary" label={workoutStudio.repeat} onPress={feedback.repeat} />
            ) : null}
          </Stack>
        ) : null}
        <Divider />
        <ToggleRow
          title={workoutStudio.sounds}
          subtitle={workoutStudio.soundsHint}
          value={sounds}
          onValueChange={feedback.toggleSounds}
        />
        {cueError ? (
          <Txt variant="caption" tone="warning" aria-live="polite">
            {workoutStudio.soundError}
          </Txt>
        ) : null}
      </Stack>
    </Card>
  );
}

function SpeakerIcon() {
  return (
    <IconFrame size={24} defaultColor="text">
      <Path
        d="M4 9.5v5h3.5L12 18.5v-13L7.5 9.5zM15 9.5a3.6 3.6 0 0 1 0 5M17.5 7a7 7 0 0 1 0 10"
        strokeLinecap="round"
        strokeLinejoin="round"
      />
    </IconFrame>
  );
}

const styles = StyleSheet.create({
  texts: { flex: 1, minWidth: 0 },
});
