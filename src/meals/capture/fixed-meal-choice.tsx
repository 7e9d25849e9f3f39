import { he } from '@/i18n/he';
import { Chip, ChoiceMark, Row } from '@/ui';
import type { MealSaving } from './use-meal-saving';

/** Whether the meal can be added again with one press. */
export function FixedMealChoice({ saving }: { saving: MealSaving }) {
  return (
    <Row>
      <Chip
        label={he.foodLibrary.saveWithTemplate}
        selected={saving.isFixedMeal}
        icon={<ChoiceMark role="checkbox" selected={saving.isFixedMeal} />}
        onPress={saving.toggleFixedMeal}
      />
    </Row>
  );
}
