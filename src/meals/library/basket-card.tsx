import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { counted } from '@/i18n/counted';
import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { Badge, Button, Card, Chip, ChoiceMark, Row, Stack, space, Txt } from '@/ui';
import { gramsText } from '../items/nutrients';
import { totalBasketNutrition } from './basket';
import { BasketItems } from './basket-items';
import type { MealBasket } from './use-basket';

type BasketCardProps = {
  basket: MealBasket;
  contextual: boolean;
  saving: boolean;
  onSave: () => void;
  onAddToday: () => void;
};

/** The meal that somebody is putting together, and what it comes to. */
export function BasketCard({ basket, contextual, saving, onSave, onAddToday }: BasketCardProps) {
  const { common, foodLibrary, journal, meal } = he;
  const [isOpen, setOpen] = useState(false);
  const { rows, title, alsoFixed, diarySaved } = basket;
  const totals = totalBasketNutrition(rows);
  const isUnnamed = title.trim() === '';
  const toDay = contextual ? foodLibrary.saveSelectedMeal : foodLibrary.addMealToday;
  const macros = [
    [journal.protein, totals.proteinG],
    [journal.carbs, totals.carbsG],
    [journal.fat, totals.fatG],
  ] as const;
  return (
    <Card variant="accent">
      <Stack>
        <Row wrap justify="space-between">
          <Stack gap={2} style={styles.shrinking}>
            <Txt variant="h3" weight="bold">
              {contextual ? foodLibrary.basketSummary : foodLibrary.mealBuilder}
            </Txt>
            <Txt variant="caption">{counted(rows.length, 'products')}</Txt>
          </Stack>
          <Txt variant="h2" weight="black" accessibilityRole="text">
            {`${formatNumber(totals.kcal)} ${common.kcal}`}
          </Txt>
        </Row>
        <Row wrap gap={space.md}>
          {macros.map(([name, grams]) => (
            <Txt key={name} variant="caption">
              {`${name} ${gramsText(grams)}`}
            </Txt>
          ))}
          {totals.incomplete ? <Badge tone="warning" label={meal.partialNutrition} /> : null}
        </Row>
        <Row>
          <Chip
            label={foodLibrary.saveWithTemplate}
            selected={alsoFixed}
            icon={<ChoiceMark role="checkbox" selected={alsoFixed} />}
            onPress={basket.toggleFixed}
          />
        </Row>
        <Button
          label={diarySaved ? foodLibrary.alreadyAddedToday : toDay}
          disabled={isUnnamed || diarySaved}
          loading={saving}
          onPress={onAddToday}
        />
        <Row wrap>
          <Button
            variant="secondary"
            label={foodLibrary.saveTemplate}
            disabled={isUnnamed}
            loading={saving}
            onPress={onSave}
            style={styles.action}
          />
          <Button
            variant="secondary"
            label={isOpen ? foodLibrary.hideMealItems : foodLibrary.manageMealItems}
            aria-expanded={isOpen}
            onPress={() => setOpen(!isOpen)}
            style={styles.action}
          />
        </Row>
        {isOpen ? <BasketItems basket={basket} /> : null}
      </Stack>
    </Card>
  );
}

const styles = StyleSheet.create({
  shrinking: { flexShrink: 1 },
  action: { flexGrow: 1, width: 'auto', paddingHorizontal: space.md },
});
