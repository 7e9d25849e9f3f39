import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { HideableNumbers } from '@/screen/hidden-numbers';
import { Badge, Button, Card, Row, Stack, space, Txt } from '@/ui';
import { AmountRow } from '../editor/amount-row';
import { fieldsAboveLimit, withAllTyped } from '../editor/editable-item';
import type { ItemProps } from '../editor/item-list';
import { ItemNameField, itemNameOf } from '../editor/item-name';
import { NutrientFields } from '../editor/nutrient-fields';
import { SourceBadge } from '../editor/source-badge';
import { TooMuch } from '../editor/too-much';
import { UnitChoice } from '../editor/unit-choice';
import { inLine, kcalText, macroTexts } from '../nutrition/nutrition-text';

export function ReviewedItem({ item, index, editor }: ItemProps) {
  const { common, meal, uiJournal } = he;
  const name = itemNameOf(item, index);
  const fields = { item, itemName: name, editor };
  const current = withAllTyped(item);
  return (
    <Card style={{ padding: space.lg }}>
      <Stack>
        <Row justify="space-between">
          <Txt weight="bold" style={styles.name}>
            {name}
          </Txt>
          <Button
            variant="ghost"
            fullWidth={false}
            label={common.delete}
            accessibilityLabel={`${common.delete}: ${name}`}
            onPress={() => editor.dropItem(item)}
          />
        </Row>
        <ItemNameField item={item} index={index} editor={editor} />
        <HideableNumbers>
          <Txt variant="caption" tone="muted">
            {inLine([kcalText(current.kcal), ...macroTexts(current)])}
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
          <TooMuch fields={fieldsAboveLimit(item)} />
        </Stack>
        <UnitChoice {...fields} />
        <Row wrap>
          <Button
            variant="ghost"
            fullWidth={false}
            label={item.isOpen ? meal.hideNutrition : meal.showNutrition}
            accessibilityLabel={`${item.isOpen ? meal.hideNutrition : meal.showNutrition}: ${name}`}
            onPress={() => editor.setItem(item, (known) => ({ ...known, isOpen: !known.isOpen }))}
          />
          {item.edited ? <Badge label={uiJournal.edited} /> : null}
        </Row>
        {item.isOpen ? <NutrientFields {...fields} /> : null}
      </Stack>
    </Card>
  );
}

const styles = StyleSheet.create({ name: { flex: 1, minWidth: 0 } });
