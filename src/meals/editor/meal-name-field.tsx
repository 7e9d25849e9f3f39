import { he } from '@/i18n/he';
import { MEAL_LIMITS } from '@/store/meal-rules';
import { Card, Stack, space, TextField, Txt } from '@/ui';
import { titleOf } from '../meal-title';
import type { MealEditor } from './use-meal-editor';

export function MealNameField({ editor }: { editor: MealEditor }) {
  const { mealName } = he.uiJournal;
  return (
    <Card style={{ padding: space.lg }}>
      <Stack gap={space.sm}>
        <Txt variant="caption" tone="muted">
          {mealName}
        </Txt>
        <TextField
          label={mealName}
          placeholder={titleOf('', editor.items) || mealName}
          maxLength={MEAL_LIMITS.titleLength}
          value={editor.title}
          onChangeText={editor.rename}
        />
      </Stack>
    </Card>
  );
}
