import { counted } from '@/i18n/counted';
import { formatDate } from '@/i18n/format';
import { he } from '@/i18n/he';
import { SubScreenHeader } from '@/screen/headers';
import { useApp } from '@/screen/use-app';
import type { MealWithItems } from '@/store/meals';
import { Button, Screen, SectionHeader, Stack, StateView, space, Txt } from '@/ui';
import { MealNameField } from '../editor/meal-name-field';
import { NoItems } from '../editor/no-items';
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
        <Items form={form} />
        <SaveErrorBanner error={form.saveError} onReload={onReload} />
        <Actions form={form} />
      </Stack>
    </Screen>
  );
}

function Items({ form: { editor } }: { form: MealForm }) {
  const { meal, uiJournal } = he;
  const { items, isFull, addManualItem } = editor;
  return (
    <Stack>
      <SectionHeader
        title={uiJournal.ingredients}
        subtitle={counted(items.length, 'ingredients')}
      />
      {items.length === 0 ? <NoItems editor={editor} /> : null}
      {items.map((item, index) => (
        <ItemCard key={item.clientKey} item={item} index={index} editor={editor} />
      ))}
      <Button variant="secondary" label={meal.addItem} disabled={isFull} onPress={addManualItem} />
      {isFull ? (
        <Txt variant="caption" tone="muted" align="center">
          {meal.itemLimitReached}
        </Txt>
      ) : null}
    </Stack>
  );
}

function Actions({ form }: { form: MealForm }) {
  const { common, meal } = he;
  return (
    <Stack>
      <Button
        size="lg"
        label={meal.saveChanges}
        loading={form.isSaving}
        disabled={!form.canSave}
        onPress={form.saveEdits}
      />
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
      {/* Last: it may go when a press takes the focus from a field, and move what is below. */}
      {form.canSave ? null : (
        <Txt variant="caption" tone="muted" align="center">
          {meal.editInvalidBody}
        </Txt>
      )}
    </Stack>
  );
}
