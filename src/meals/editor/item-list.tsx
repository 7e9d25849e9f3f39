/*
 * Shows the ingredients of a meal with one way to add another. An empty list offers it inside the
 * empty state, and a list with items has a button below them. When the editor reports that the
 * list is full, the button is disabled and a caption tells why.
 */
import type { ComponentType } from 'react';
import { he } from '@/i18n/he';
import { Button, SectionHeader, Stack, StateView, Txt } from '@/ui';
import type { MealItemDraft } from './editable-item';
import type { MealEditor } from './use-meal-editor';

export type ItemProps = { item: MealItemDraft; index: number; editor: MealEditor };

/**
 * `Item` must be the same component on each render. One created inline would mount every row anew,
 * and a field would lose its focus.
 */
type ItemListProps = { subtitle: string; editor: MealEditor; Item: ComponentType<ItemProps> };

export function ItemList({ subtitle, editor, Item }: ItemListProps) {
  const { meal, uiJournal } = he;
  const { items, isFull, addItem } = editor;
  return (
    <Stack>
      <SectionHeader title={uiJournal.ingredients} subtitle={subtitle} />
      {items.length === 0 ? (
        <StateView
          compact
          state="empty"
          title={meal.editEmptyItemsTitle}
          body={meal.editEmptyItemsBody}
          actionLabel={meal.addItem}
          onAction={addItem}
        />
      ) : null}
      {items.map((item, index) => (
        <Item key={item.clientKey} item={item} index={index} editor={editor} />
      ))}
      {items.length > 0 ? (
        <Button variant="secondary" label={meal.addItem} disabled={isFull} onPress={addItem} />
      ) : null}
      {isFull ? (
        <Txt variant="caption" tone="muted" align="center">
          {meal.itemLimitReached}
        </Txt>
      ) : null}
    </Stack>
  );
}
