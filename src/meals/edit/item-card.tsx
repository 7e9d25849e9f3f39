import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { HideableNumbers } from '@/screen/hidden-numbers';
import { Badge, Button, Card, Divider, Row, ScrollIntoView, Stack, space, Txt } from '@/ui';
import { AmountRow } from '../editor/amount-row';
import { ItemNameField, type ItemProps, itemNameOf } from '../editor/item-name';
import { NutrientFields } from '../editor/nutrient-fields';
import { SourceBadge, sourceLabel } from '../editor/source-badge';
import { UnitChoice } from '../editor/unit-choice';
import { inLine, kcalText, macroTexts } from '../nutrition/nutrition-text';

export function ItemCard({ item, index, editor }: ItemProps) {
  const { common, meal: texts } = he;
  const name = itemNameOf(item, index);
  const details = item.isOpen ? texts.closeItemEdit : texts.editItemDetails;
  return (
    <Card style={styles.card}>
      <Stack>
        <Row justify="space-between" align="flex-start">
          <Stack gap={0} style={styles.name}>
            <Txt weight="bold">{name}</Txt>
            <Txt variant="caption" tone="muted">
              {sourceLabel(item.dataSource)}
            </Txt>
          </Stack>
          <HideableNumbers>
            <Badge tone="info" label={kcalText(item.kcal)} />
          </HideableNumbers>
        </Row>
        <HideableNumbers>
          <Txt variant="caption" tone="muted">
            {inLine(macroTexts(item))}
          </Txt>
        </HideableNumbers>
        <Row wrap>
          <Button
            variant="ghost"
            label={details}
            accessibilityLabel={`${details}: ${name}`}
            onPress={() => editor.toggleItemDetails(item)}
            style={styles.button}
          />
          <Button
            variant="ghost"
            label={common.delete}
            accessibilityLabel={`${common.delete}: ${name}`}
            onPress={() => editor.dropItem(item, name)}
            style={styles.button}
          />
        </Row>
        {item.isOpen ? <ItemFields item={item} index={index} editor={editor} /> : null}
      </Stack>
    </Card>
  );
}

function ItemFields({ item, index, editor }: ItemProps) {
  const { meal, uiJournal } = he;
  const name = itemNameOf(item, index);
  const fields = { item, itemName: name, editor };
  return (
    <>
      <Divider />
      <ScrollIntoView>
        <ItemNameField item={item} index={index} editor={editor} />
      </ScrollIntoView>
      <Stack gap={space.xs}>
        <Txt variant="caption" weight="bold">
          {meal.amount}
        </Txt>
        <AmountRow {...fields} portionStep={0.5} />
      </Stack>
      <UnitChoice {...fields} />
      <NutrientFields {...fields} />
      <Row wrap>
        <SourceBadge source={item.dataSource} />
        {item.edited ? <Badge label={uiJournal.edited} /> : null}
      </Row>
    </>
  );
}

const styles = StyleSheet.create({
  card: { padding: space.lg },
  name: { flex: 1, minWidth: 0 },
  button: { flexGrow: 1, alignSelf: 'auto' },
});
