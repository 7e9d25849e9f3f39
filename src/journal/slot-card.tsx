import { useRouter } from 'expo-router';
import { Fragment } from 'react';
import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { mealRoute } from '@/meals/meal-address';
import { listedSlot } from '@/meals/meal-time';
import { kcalText } from '@/meals/nutrition/nutrition-text';
import { HideableNumbers } from '@/screen/hidden-numbers';
import type { MealSlot } from '@/store/enums';
import { totalsFromMeals } from '@/store/meals';
import { Card, Divider, hitTarget, Pressable, Row, Stack, space, Txt, useTheme } from '@/ui';
import { MealRow } from './meal-row';
import type { JournalDay } from './read-journal';

type SlotCardProps = { slot: MealSlot; day: JournalDay };

/** The meals of one slot, such as breakfast, with a button to add one. */
export function SlotCard({ slot, day }: SlotCardProps) {
  const { journal } = he;
  const meals = day.meals.filter(({ meal }) => listedSlot(meal.slot) === slot);
  return (
    <Card testID={`journal-slot-${slot}`} style={styles.card}>
      <Row justify="space-between">
        <Stack gap={0} style={styles.texts}>
          <Txt variant="h3" weight="bold">
            {journal[slot]}
          </Txt>
          <HideableNumbers>
            <Txt variant="caption" tone="muted">
              {kcalText(totalsFromMeals(meals).kcal)}
            </Txt>
          </HideableNumbers>
        </Stack>
        <AddButton slot={slot} date={day.date} />
      </Row>
      {meals.map((meal) => (
        <Fragment key={meal.meal.id}>
          <Divider />
          <MealRow meal={meal} />
        </Fragment>
      ))}
      {meals.length === 0 ? (
        <>
          <Divider />
          <Txt testID={`journal-empty-${slot}`} variant="bodySm" tone="muted">
            {journal.emptyMealSlot}
          </Txt>
        </>
      ) : null}
    </Card>
  );
}

function AddButton({ slot, date }: { slot: MealSlot; date: string }) {
  const { common, foodLibrary, journal } = he;
  const { colors, reduceMotion } = useTheme();
  const router = useRouter();
  return (
    <Pressable
      role="button"
      testID={`journal-add-${slot}`}
      aria-label={`${common.add} ${journal[slot]}`}
      accessibilityHint={foodLibrary.open}
      onPress={() => router.push(mealRoute('/food', { date, slot }))}
      style={({ pressed }) => [
        styles.add,
        { backgroundColor: colors.actionAlt, opacity: pressed && !reduceMotion ? 0.7 : 1 },
      ]}
    >
      <Txt aria-hidden variant="h2" weight="bold" tone="onActionAlt" accessibilityRole="text">
        +
      </Txt>
    </Pressable>
  );
}

const styles = StyleSheet.create({
  card: { paddingHorizontal: space.lg, paddingVertical: space.md, gap: space.sm },
  texts: { flexShrink: 1 },
  add: {
    width: hitTarget,
    height: hitTarget,
    alignItems: 'center',
    justifyContent: 'center',
    borderRadius: hitTarget / 2,
  },
});
