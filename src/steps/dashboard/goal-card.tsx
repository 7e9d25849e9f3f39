import { fill } from '@/i18n/fill';
import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { Banner, Button, Card, Stack, space, TextField, Txt, useTheme } from '@/ui';
import { MAX_STEPS_TARGET, MIN_STEPS_TARGET } from '../steps-target';
import { useGoalEditor } from './use-goal-editor';

export function GoalCard() {
  const { stepsDashboard } = he;
  const { colors } = useTheme();
  const { text, type, saving, feedback, save } = useGoalEditor();
  const isInvalid = feedback === 'invalid';
  return (
    <Card>
      <Stack>
        <Stack gap={2}>
          <Txt variant="h3" weight="bold">
            {stepsDashboard.goalTitle}
          </Txt>
          <Txt variant="bodySm" tone="muted">
            {stepsDashboard.goalBody}
          </Txt>
        </Stack>
        <Stack gap={space.xs}>
          <Txt variant="bodySm" weight="medium">
            {stepsDashboard.goalInput}
          </Txt>
          <TextField
            label={stepsDashboard.goalInput}
            aria-invalid={isInvalid}
            value={text}
            onChangeText={type}
            onSubmitEditing={save}
            editable={!saving}
            keyboardType="number-pad"
            maxLength={6}
            style={isInvalid ? { borderColor: colors.danger } : undefined}
          />
          <Txt variant="caption" tone="muted">
            {fill(stepsDashboard.goalRange, {
              min: formatNumber(MIN_STEPS_TARGET),
              max: formatNumber(MAX_STEPS_TARGET),
            })}
          </Txt>
        </Stack>
        {feedback === 'saved' ? <Banner tone="success" title={stepsDashboard.goalSaved} /> : null}
        {isInvalid ? <Banner tone="warning" title={stepsDashboard.goalInvalid} /> : null}
        {feedback === 'failed' ? (
          <Banner tone="warning" title={stepsDashboard.goalSaveFailed} />
        ) : null}
        <Button label={stepsDashboard.saveGoal} loading={saving} onPress={save} />
      </Stack>
    </Card>
  );
}
