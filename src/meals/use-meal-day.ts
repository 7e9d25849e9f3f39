import { useState } from 'react';
import { useApp } from '@/screen/use-app';
import type { MealSlot } from '@/store/enums';
import { type ChosenMeal, type MealRouteParams, readMealRoute } from './meal-address';
import { mealSlotNow } from './meal-time';

/**
 * The day and the meal for which a screen was opened. Where the address names no meal, it is the one
 * of this hour, and on an earlier day somebody can pick another.
 */
export function useMealDay(params: MealRouteParams) {
  const { timeZone, today } = useApp();
  const { date, slot } = readMealRoute(params, today);
  const [pickedSlot, pickSlot] = useState<MealSlot | null>(null);
  const isToday = date === null || date === today;
  const isChosen = date !== null && slot !== null;
  const meal: ChosenMeal = {
    date: date ?? today,
    slot: slot ?? pickedSlot ?? mealSlotNow(timeZone),
  };
  return {
    meal,
    isToday,
    pickedSlot,
    /** One certain meal is being put together. */
    isChosen,
    /** Nobody has said anything but that they eat. */
    isJustToday: isToday && !isChosen,
    chooseSlot: isToday || slot ? undefined : pickSlot,
  };
}

export type MealDay = ReturnType<typeof useMealDay>;
