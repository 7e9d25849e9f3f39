import { Fragment } from 'react';
import { he } from '@/i18n/he';
import { Button, Card, Divider, SectionHeader, Stack, Txt } from '@/ui';
import { NoItems } from '../editor/no-items';
import type { MealEditor } from '../editor/use-meal-editor';
import { ReviewedItem } from './reviewed-item';

export function ReviewedItems({ editor }: { editor: MealEditor }) {
  const { journal, meal, uiJournal } = he;
  const { items, isFull, addManualItem } = editor;
  return (
    <Stack>
      <SectionHeader title={uiJournal.ingredients} subtitle={journal.estimate} />
      <Card padded={false}>
        {items.length === 0 ? <NoItems editor={editor} /> : null}
        {items.map((item, index) => (
          <Fragment key={item.clientKey}>
            {index > 0 ? <Divider /> : null}
            <ReviewedItem item={item} index={index} editor={editor} />
          </Fragment>
        ))}
      </Card>
      {isFull ? (
        <Txt variant="caption" tone="muted" align="center">
          {meal.itemLimitReached}
        </Txt>
      ) : null}
      {items.length > 0 && !isFull ? (
        <Button variant="secondary" label={meal.addItem} onPress={addManualItem} />
      ) : null}
    </Stack>
  );
}
