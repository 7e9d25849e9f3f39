import { StyleSheet } from 'react-native';
import { formatNumber } from '@/i18n/format';
import { useApp } from '@/shell/use-app';
import { MEAL_LIMITS } from '@/store/meal-rules';
import { Badge, Button, Card, Divider, Row, Stack, space, TextField, Txt } from '@/ui';
import { AmountRow } from '../items/amount-row';
import { NutrientFields } from '../items/nutrient-fields';
import { gramsText, kcalText, type Nutrition } from '../items/nutrients';
import { SourceBadge, useSourceLabel } from '../items/source-badge';
import { UnitChoice } from '../items/unit-choice';
import {
  type EditableMealItem,
  type NumberField,
  withFieldLeft,
  withStep,
  withTyped,
} from './editable-item';
import type { MealForm } from './use-meal-form';

type ItemCardProps = { item: EditableMealItem; index: number; form: MealForm };

export function ItemCard({ item, index, form }: ItemCardProps) {
  const { common, meal: texts } = useApp().strings;
  const sourceLabel = useSourceLabel();
  const name = item.name.trim() || `${texts.itemName} ${formatNumber(index + 1)}`;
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
          <Badge tone="info" label={kcalText(item.kcal)} />
        </Row>
        <MealItemMacros item={item} />
        <Row wrap>
          <Button
            variant="secondary"
            label={details}
            accessibilityLabel={`${details}: ${name}`}
            onPress={() => form.setItem(item, (known) => ({ ...known, isOpen: !known.isOpen }))}
            style={styles.button}
          />
          <Button
            variant="ghost"
            label={common.delete}
            accessibilityLabel={`${common.delete}: ${name}`}
            onPress={() => form.dropItem(item)}
            style={styles.button}
          />
        </Row>
        {item.isOpen ? <ItemFields item={item} index={index} name={name} form={form} /> : null}
      </Stack>
    </Card>
  );
}

function MealItemMacros({ item }: { item: Nutrition }) {
  const { journal } = useApp().strings;
  const macros = [
    [journal.protein, item.proteinG],
    [journal.carbs, item.carbsG],
    [journal.fat, item.fatG],
  ] as const;
  return (
    <Txt variant="caption" tone="muted">
      {macros.map(([label, value]) => `${label}: ${gramsText(value)}`).join(' · ')}
    </Txt>
  );
}

function ItemFields({ item, index, name, form }: ItemCardProps & { name: string }) {
  const { meal: texts, uiJournal } = useApp().strings;
  const { typed } = item;
  const change = (patch: Partial<EditableMealItem>) =>
    form.changeItem(item, (known) => ({ ...known, ...patch, edited: 1 }));
  const type = (field: NumberField, text: string) =>
    form.setItem(item, (known) => withTyped(known, field, text));
  const leave = (field: NumberField) => {
    if (typed[field] !== undefined) form.changeItem(item, (known) => withFieldLeft(known, field));
  };
  return (
    <>
      <Divider />
      <TextField
        label={`${texts.itemName} ${formatNumber(index + 1)}`}
        placeholder={texts.itemName}
        maxLength={MEAL_LIMITS.nameLength}
        value={item.name}
        onChangeText={(name) => change({ name })}
      />
      <AmountRow
        itemName={name}
        value={typed.amount ?? String(item.amount)}
        onChangeText={(text) => type('amount', text)}
        onBlur={() => leave('amount')}
        onStep={(direction) => form.changeItem(item, (known) => withStep(known, direction))}
      />
      <UnitChoice unit={item.unit} itemName={name} onChange={(unit) => change({ unit })} />
      <NutrientFields
        itemName={name}
        textOf={(nutrient) => typed[nutrient] ?? String(item[nutrient] ?? '')}
        onType={type}
        onLeave={leave}
      />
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
