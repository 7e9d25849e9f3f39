/*
 * Shows the meal's title in a card with a visible caption, and passes each change straight to the
 * editor's `rename`, with the typed length limited to what a title may have.
 */
import { he } from '@/i18n/he';
import { MEAL_LIMITS } from '@/store/meal-rules';
import { Card, Stack, space, TextField, Txt } from '@/ui';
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
          placeholder={mealName}
          maxLength={MEAL_LIMITS.titleLength}
          value={editor.title}
          onChangeText={editor.rename}
        />
      </Stack>
    </Card>
  );
}
