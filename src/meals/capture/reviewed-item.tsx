import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { HideableNumbers } from '@/screen/hidden-numbers';
import { Badge, Button, Row, Stack, space, Txt } from '@/ui';
import { AmountRow } from '../editor/amount-row';
import { effectiveItem } from '../editor/editable-item';
import { ItemNameField, type ItemProps, itemNameOf } from '../editor/item-name';
import { NutrientFields } from '../editor/nutrient-fields';
import { SourceBadge } from '../editor/source-badge';
import { UnitChoice } from '../editor/unit-choice';
import { inLine, kcalText, macroTexts } from '../nutrition/nutrition-text';

export function ReviewedItem({ item, index, editor }: ItemProps) {
  const { common, meal, uiJournal } = he;
  const name = itemNameOf(item, index);
  const fields = { item, itemName: name, editor };
  const effective = effectiveItem(item);
  return (
    <Stack style={styles.item}>
      <Row justify="space-between">
        <Txt weight="bold" style={styles.name}>
          {name}
        </Txt>
        <Button
          variant="ghost"
          fullWidth={false}
          label={common.delete}
          accessibilityLabel={`${common.delete}: ${name}`}
          onPress={() => editor.dropItem(item, name)}
        />
      </Row>
      <ItemNameField item={item} index={index} editor={editor} />
      <HideableNumbers>
        <Txt variant="caption" tone="muted">
          {inLine([kcalText(effective.kcal), ...macroTexts(effective)])}
        </Txt>
      </HideableNumbers>
      <Stack gap={space.xs}>
        <Row wrap justify="space-between">
          <Txt variant="caption" weight="bold">
            {meal.amount}
          </Txt>
          <SourceBadge source={item.dataSource} />
        </Row>
        <AmountRow {...fields} portionStep={1} />
      </Stack>
      <UnitChoice {...fields} />
      <Row wrap>
        <Button
          variant="ghost"
          fullWidth={false}
          label={item.isOpen ? meal.hideNutrition : meal.showNutrition}
          accessibilityLabel={`${item.isOpen ? meal.hideNutrition : meal.showNutrition}: ${name}`}
          onPress={() => editor.toggleItemDetails(item)}
        />
        {effective.edited ? <Badge label={uiJournal.edited} /> : null}
      </Row>
      {item.isOpen ? <NutrientFields {...fields} /> : null}
    </Stack>
  );
}

const styles = StyleSheet.create({ item: { padding: space.lg }, name: { flex: 1, minWidth: 0 } });
