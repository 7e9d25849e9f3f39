import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { counted } from '@/i18n/counted';
import { he } from '@/i18n/he';
import { HideableNumbers } from '@/screen/hidden-numbers';
import { NUTRIENTS } from '@/store/nutrients';
import { Badge, Button, Card, Chip, ChoiceMark, Row, Stack, space, Txt } from '@/ui';
import { gramsText, kcalText, MACROS } from '../nutrition/nutrition-text';
import { totalBasketNutrition } from './basket';
import { BasketItems } from './basket-items';
import type { MealBasket } from './use-basket';

type BasketCardProps = {
  basket: MealBasket;
  contextual: boolean;
  saving: boolean;
  onSave: () => void;
  onAddToday: (alsoFixed: boolean) => void;
};

/** The basket: foods that are collected for one meal, with their total nutrition. */
export function BasketCard({ basket, contextual, saving, onSave, onAddToday }: BasketCardProps) {
  const { foodLibrary, meal } = he;
  const [isOpen, setOpen] = useState(false);
  const [alsoFixed, setAlsoFixed] = useState(true);
  const { rows, title, isInDay } = basket;
  const isUnnamed = title.trim() === '';
  const addLabel = contextual ? foodLibrary.saveSelectedMeal : foodLibrary.addMealToday;
  const { totals, incomplete } = totalBasketNutrition(rows);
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
          <HideableNumbers>
            <Txt variant="h2" weight="black" accessibilityRole="text">
              {kcalText(totals.kcal)}
            </Txt>
          </HideableNumbers>
        </Row>
        <HideableNumbers>
          <Row wrap gap={space.md}>
            {MACROS.filter((name) => totals[name] !== null).map((name) => (
              <Txt key={name} variant="caption">
                {`${NUTRIENTS[name].label} ${gramsText(totals[name])}`}
              </Txt>
            ))}
            {incomplete ? <Badge tone="warning" label={meal.partialNutrition} /> : null}
          </Row>
        </HideableNumbers>
        <Row>
          <Chip
            label={foodLibrary.saveWithTemplate}
            selected={alsoFixed}
            icon={<ChoiceMark role="checkbox" selected={alsoFixed} />}
            onPress={() => setAlsoFixed(!alsoFixed)}
          />
        </Row>
        <Button
          label={isInDay ? foodLibrary.alreadyAddedToday : addLabel}
          disabled={isUnnamed || isInDay}
          loading={saving}
          onPress={() => onAddToday(alsoFixed)}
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
