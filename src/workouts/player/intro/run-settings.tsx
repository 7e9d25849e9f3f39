import { counted } from '@/i18n/counted';
import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { Chip, Row, Stack, space, ToggleRow, Txt } from '@/ui';
import type { useWorkoutSetup } from '../../engine/use-workout-setup';
import { COUNTDOWN_CHOICES, REST_CHOICES } from '../../engine/workout-preferences';

/** The run preferences, which hold for all workouts of the owner. */
export function RunSettings({ setup }: { setup: ReturnType<typeof useWorkoutSetup> }) {
  const { workout } = he;
  const { preferences, savePreferences } = setup;
  const { restSeconds, countdownSeconds, autoAdvance, keepAwake } = preferences;
  return (
    <Stack>
      <Txt variant="h3" weight="bold">
        {workout.runSettings}
      </Txt>
      <SecondsChoice
        label={workout.restLabel}
        choices={REST_CHOICES}
        value={restSeconds}
        onChange={(next) => savePreferences({ ...preferences, restSeconds: next })}
      />
      <SecondsChoice
        label={workout.countdownLabel}
        choices={COUNTDOWN_CHOICES}
        value={countdownSeconds}
        onChange={(next) => savePreferences({ ...preferences, countdownSeconds: next })}
      />
      <ToggleRow
        title={workout.autoAdvanceLabel}
        subtitle={workout.autoAdvanceNote}
        value={autoAdvance}
        onValueChange={(next) => savePreferences({ ...preferences, autoAdvance: next })}
      />
      <ToggleRow
        title={workout.keepAwakeLabel}
        subtitle={workout.keepAwakeNote}
        value={keepAwake}
        onValueChange={(next) => savePreferences({ ...preferences, keepAwake: next })}
      />
    </Stack>
  );
}

type SecondsChoiceProps<Seconds extends number> = {
  label: string;
  choices: readonly Seconds[];
  value: Seconds;
  onChange: (seconds: Seconds) => void;
};

function SecondsChoice<Seconds extends number>(props: SecondsChoiceProps<Seconds>) {
  const { label, choices, value, onChange } = props;
  const { common, workout } = he;
  return (
    <Stack gap={space.sm}>
      <Txt variant="bodySm" weight="medium">
        {label}
      </Txt>
      <Row wrap>
        {choices.map((seconds) => (
          <Chip
            key={seconds}
            label={seconds ? `${formatNumber(seconds)} ${common.secondsShort}` : workout.restOff}
            accessibilityLabel={`${label}: ${seconds ? counted(seconds, 'seconds') : workout.restOff}`}
            selected={seconds === value}
            onPress={() => onChange(seconds)}
          />
        ))}
      </Row>
    </Stack>
  );
}
