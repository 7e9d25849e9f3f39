import type { ReactNode } from 'react';
import { formatDate } from '@/i18n/format';
import { he } from '@/i18n/he';
import { MEAL_SLOTS, type MealSlot } from '@/store/enums';
import { Card, Row, Segmented, Stack, Txt } from '@/ui';
import type { ChosenMeal } from './meal-address';

type MealDayCardProps = {
  meal: ChosenMeal;
  /** Of an earlier day the clock does not tell which meal it was. */
  onSlot?: (slot: MealSlot) => void;
  children?: ReactNode;
};

/** The day and the meal into which everything on the screen goes. */
export function MealDayCard({ meal: { date, slot }, onSlot, children }: MealDayCardProps) {
  const { journal, meal } = he;
  return (
    <Card variant="accent">
      <Stack>
        <Row wrap justify="space-between">
          <Txt weight="bold">{onSlot ? meal.captureContext : journal[slot]}</Txt>
          <Txt variant="bodySm">{formatDate(date)}</Txt>
        </Row>
        {onSlot ? (
          <Segmented
            accessibilityLabel={meal.captureContext}
            value={slot}
            onChange={onSlot}
            options={MEAL_SLOTS.map((value) => ({ value, label: journal[value] }))}
          />
        ) : null}
        {children}
      </Stack>
    </Card>
  );
}
