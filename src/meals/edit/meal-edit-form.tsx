import { counted } from '@/i18n/counted';
import { formatDate } from '@/i18n/format';
import { he } from '@/i18n/he';
import { SubScreenHeader } from '@/screen/headers';
import { useApp } from '@/screen/use-app';
import type { MealWithItems } from '@/store/meals';
import { Button, Screen, ScreenBar, Stack, StateView, space } from '@/ui';
import { ItemList } from '../editor/item-list';
import { MealNameField } from '../editor/meal-name-field';
import { WhatIsMissing } from '../editor/what-is-missing';
import { timeEaten } from '../meal-time';
import { ItemCard } from './item-card';
import { PhotoAndSharing } from './photo-and-sharing';
import { SaveErrorBanner } from './save-error-banner';
import { SummaryCard } from './summary-card';
import { type MealForm, useMealForm } from './use-meal-form';

type MealEditFormProps = { data: MealWithItems; onLeave: () => void; onReload: () => void };

export function MealEditForm({ data, onLeave, onReload }: MealEditFormProps) {
  const { timeZone } = useApp();
  const { meal: texts } = he;
  const form = useMealForm(data, onLeave);
  if (form.isSaved) {
    return (
      <Screen key="saved">
        <SubScreenHeader title={texts.editTitle} />
        <StateView
          state="success"
          title={texts.editSavedTitle}
          body={texts.editSavedBody}
          actionLabel={texts.backToJournal}
          onAction={onLeave}
        />
      </Screen>
    );
  }
  return (
    <Screen key="form">
      <SubScreenHeader
        title={texts.editTitle}
        subtitle={[formatDate(data.meal.date), ...timeEaten(data.meal, timeZone)].join(' · ')}
        onBack={form.requestLeave}
      />
      <Stack gap={space.lg}>
        <PhotoAndSharing form={form} />
        <SummaryCard form={form} />
        <MealNameField editor={form.editor} />
        <ItemList
          subtitle={counted(form.editor.items.length, 'ingredients')}
          editor={form.editor}
          Item={ItemCard}
        />
        <OtherActions form={form} />
      </Stack>
      <SaveBar form={form} onReload={onReload} />
    </Screen>
  );
}

function OtherActions({ form }: { form: MealForm }) {
  const { common, meal } = he;
  return (
    <Stack>
      <Button
        variant="ghost"
        label={common.cancel}
        disabled={form.isSaving}
        onPress={form.requestLeave}
      />
      <Button
        variant="ghost"
        label={meal.deleteMeal}
        disabled={form.isSaving}
        onPress={form.remove}
      />
    </Stack>
  );
}

/** In reach from every item: most people come to correct one. */
function SaveBar({ form, onReload }: { form: MealForm; onReload: () => void }) {
  const texts = he.meal;
  return (
    <ScreenBar>
      <SaveErrorBanner error={form.saveError} onReload={onReload} />
      <WhatIsMissing canSave={form.canSave} />
      <Button
        size="lg"
        label={texts.saveChanges}
        loading={form.isSaving}
        disabled={!form.canSave}
        onPress={form.save}
      />
    </ScreenBar>
  );
}
