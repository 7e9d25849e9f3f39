import { counted } from '@/i18n/counted';
import { formatDate, formatTimeOfDay, ltr } from '@/i18n/format';
import { SubScreenHeader } from '@/shell/headers';
import { useApp } from '@/shell/use-app';
import type { MealWithItems } from '@/store/meals';
import { Button, KeyboardAwareScreen, SectionHeader, Stack, StateView, space, Txt } from '@/ui';
import { MealNameField } from '../items/meal-name-field';
import type { MealEditor } from '../items/use-edited-meal';
import { ItemCard } from './item-card';
import { MealPhoto } from './meal-photo';
import { SaveErrorBanner } from './save-error-banner';
import { SummaryCard } from './summary-card';
import { type MealForm, useMealForm } from './use-meal-form';

type MealEditFormProps = { data: MealWithItems; onLeave: () => void; onReload: () => void };

export function MealEditForm({ data, onLeave, onReload }: MealEditFormProps) {
  const texts = useApp().strings.meal;
  const form = useMealForm(data, onLeave);
  const { date, at } = data.meal;
  if (form.isSaved) {
    return (
      <KeyboardAwareScreen key="saved">
        <SubScreenHeader title={texts.editTitle} />
        <StateView
          state="success"
          title={texts.editSavedTitle}
          body={texts.editSavedBody}
          actionLabel={texts.backToJournal}
          onAction={onLeave}
        />
      </KeyboardAwareScreen>
    );
  }
  return (
    <KeyboardAwareScreen key="form">
      <SubScreenHeader
        title={texts.editTitle}
        subtitle={`${formatDate(date)} · ${ltr(formatTimeOfDay(at))}`}
        onBack={form.requestLeave}
      />
      <Stack gap={space.lg}>
        <MealPhoto form={form} />
        <SummaryCard form={form} />
        <MealNameField editor={form.editor} />
        <Items editor={form.editor} />
        <Actions form={form} onReload={onReload} />
      </Stack>
    </KeyboardAwareScreen>
  );
}

function Items({ editor }: { editor: MealEditor }) {
  const { meal: texts, uiJournal } = useApp().strings;
  const { items, isFull, addItem } = editor;
  return (
    <Stack>
      <SectionHeader
        title={uiJournal.ingredients}
        subtitle={counted(items.length, 'ingredients')}
      />
      {items.length === 0 ? (
        <StateView
          compact
          state="empty"
          title={texts.editEmptyItemsTitle}
          body={texts.editEmptyItemsBody}
          actionLabel={texts.addItem}
          onAction={addItem}
        />
      ) : null}
      {items.map((item, index) => (
        <ItemCard key={item.clientKey} item={item} index={index} editor={editor} />
      ))}
      {items.length > 0 ? (
        <Button variant="secondary" label={texts.addItem} disabled={isFull} onPress={addItem} />
      ) : null}
      {isFull ? (
        <Txt variant="caption" tone="muted" align="center">
          {texts.itemLimitReached}
        </Txt>
      ) : null}
    </Stack>
  );
}

function Actions({ form, onReload }: { form: MealForm; onReload: () => void }) {
  const { common, meal: texts } = useApp().strings;
  return (
    <Stack>
      <SaveErrorBanner error={form.saveError} onReload={onReload} />
      <Button
        size="lg"
        label={texts.saveChanges}
        loading={form.isSaving}
        disabled={!form.canSave}
        onPress={form.save}
      />
      <Button
        variant="ghost"
        label={common.cancel}
        disabled={form.isSaving}
        onPress={form.requestLeave}
      />
      <Button
        variant="ghost"
        label={common.delete}
        disabled={form.isSaving}
        onPress={form.remove}
      />
    </Stack>
  );
}
