import { useApp } from '@/shell/use-app';
import { MEAL_LIMITS } from '@/store/meal-rules';
import { Card, Stack, space, TextField, Txt } from '@/ui';

type MealNameFieldProps = { title: string; onChange: (title: string) => void };

export function MealNameField({ title, onChange }: MealNameFieldProps) {
  const { mealName } = useApp().strings.uiJournal;
  return (
    <Card style={{ padding: space.lg }}>
      <Stack gap={space.sm}>
        <Txt variant="caption" tone="muted">
          {mealName}
        </Txt>
        <TextField
          label={mealName}
          placeholder={mealName}
          maxLength={MEAL_LIMITS.titleLength}
          value={title}
          onChangeText={onChange}
        />
      </Stack>
    </Card>
  );
}
