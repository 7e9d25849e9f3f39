import { he } from '@/i18n/he';
import { Banner, Button, ScreenBar } from '@/ui';
import { WhatIsMissing } from '../editor/what-is-missing';
import type { MealCapture } from './use-meal-capture';
import type { MealSaving } from './use-meal-saving';

type MainButtonProps = { capture: MealCapture; saving: MealSaving };

/** A meal that is right needs no scrolling. */
export function MainButton({ capture: { step, goTo }, saving }: MainButtonProps) {
  const { common, meal } = he;
  const [label, press] =
    step === 'review' ? [common.next, () => goTo('share')] : [meal.confirmAndSave, saving.save];
  return (
    <ScreenBar>
      {saving.hasFailed ? (
        <Banner tone="danger" title={meal.editSaveFailedTitle} body={meal.editSaveFailedBody} />
      ) : null}
      <WhatIsMissing canSave={saving.canSave} />
      <Button
        size="lg"
        label={label}
        loading={saving.isSaving}
        disabled={!saving.canSave}
        onPress={press}
      />
    </ScreenBar>
  );
}
