import { useRouter } from 'expo-router';
import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { mealAddress } from '@/meals/meal-address';
import { timeEaten } from '@/meals/meal-time';
import { gramsText, inLine, kcalText, MACROS } from '@/meals/nutrition/nutrition-text';
import { StoredImage } from '@/platform/stored-image';
import { HideableNumbers, useHideableNumbers } from '@/screen/hidden-numbers';
import { useApp } from '@/screen/use-app';
import type { MealWithItems } from '@/store/meals';
import { mealItemHasMissingNutrition, NUTRIENTS, totalKnownNutrition } from '@/store/nutrients';
import { Badge, ListRow, radius, Stack, Txt } from '@/ui';

/** One meal with its nutrients, confirmed or not. A press opens it. */
export function MealRow({ meal: { meal, items } }: { meal: MealWithItems }) {
  const { timeZone } = useApp();
  const { common, labs, meal: texts } = he;
  const router = useRouter();
  const totals = totalKnownNutrition(items);
  const title = meal.title || texts.reviewTitle;
  const time = timeEaten(meal, timeZone);
  const kcal = kcalText(totals.kcal);
  const nutrients = MACROS.flatMap((name) =>
    totals[name] === null ? [] : `${NUTRIENTS[name].label} ${gramsText(totals[name])}`,
  );
  if (items.some(mealItemHasMissingNutrition)) nutrients.push(texts.partialNutrition);
  const shown = useHideableNumbers(nutrients);
  const read = useHideableNumbers([kcal, ...nutrients]);
  const pending = meal.status === 'confirmed' ? null : labs.pendingReview;
  return (
    <ListRow
      testID={`journal-meal-${meal.id}`}
      title={title}
      subtitle={inLine([...time, ...shown])}
      accessibilityLabel={[title, pending, ...time, ...read].filter(Boolean).join(', ')}
      accessibilityHint={texts.editOpenHint}
      onPress={() => router.push(mealAddress(meal.id))}
      leading={
        meal.photoUri ? (
          <StoredImage
            testID={`journal-meal-photo-${meal.id}`}
            uri={meal.photoUri}
            aria-label={texts.editPhotoLabel}
            resizeMode="cover"
            style={styles.photo}
          />
        ) : null
      }
      trailing={
        <Stack gap={2} style={styles.trailing}>
          <HideableNumbers>
            <Txt variant="bodySm" weight="bold">
              {kcal}
            </Txt>
          </HideableNumbers>
          {pending ? <Badge tone="warning" label={pending} /> : null}
          <Txt variant="tiny" tone="info">
            {common.edit}
          </Txt>
        </Stack>
      }
    />
  );
}

const styles = StyleSheet.create({
  photo: { width: 58, height: 58, borderRadius: radius.md },
  trailing: { alignItems: 'flex-end', maxWidth: '34%' },
});
