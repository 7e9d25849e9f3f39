import { useLocalSearchParams, useRouter } from 'expo-router';
import { he } from '@/i18n/he';
import { useGoBack } from '@/screen/headers';
import { useHideableNumbers } from '@/screen/hidden-numbers';
import { totalKnownNutrition } from '@/store/nutrients';
import { Banner, Button, StateView } from '@/ui';
import { inLine, kcalText } from '../../nutrition/nutrition-text';
import type { MealCapture } from '../use-meal-capture';
import type { MealSaving } from '../use-meal-saving';

type SavedProps = { capture: MealCapture; saving: MealSaving };

export function Saved({ capture, saving }: SavedProps) {
  const { common, foodLibrary, states } = he;
  const router = useRouter();
  const goBack = useGoBack();
  const { returns } = useLocalSearchParams<{ returns?: string }>();
  const { kcal } = totalKnownNutrition(capture.editor.effective.items);
  const energy = useHideableNumbers([kcalText(kcal)]);
  const summary = [
    saving.title,
    ...energy,
    ...(saving.isFixedMealSaved ? [foodLibrary.fixedMeals] : []),
  ];
  return (
    <>
      <StateView
        state="success"
        title={states.saved}
        body={inLine(summary)}
        actionLabel={common.done}
        onAction={() => (returns ? goBack() : router.dismissTo('/journal'))}
      />
      {saving.isFixedMealMissing ? (
        <>
          <Banner tone="warning" title={foodLibrary.templateSaveFailed} />
          <Button
            variant="secondary"
            label={foodLibrary.saveTemplate}
            loading={saving.isSavingTemplate}
            onPress={saving.saveCaptureTemplate}
          />
        </>
      ) : null}
    </>
  );
}
