import { Fragment } from 'react';
import { he } from '@/i18n/he';
import { system } from '@/platform/system';
import { Chip, Divider, Row, Stack, space, TextField, Txt } from '@/ui';
import { AmountControl } from '../editor/amount-control';
import { gramsText } from '../nutrition/nutrition-text';
import type { MealBasket } from './use-basket';

const STEP_G = 25;

/** Edits the meal's name, and the amount of each food. */
export function BasketItems({ basket }: { basket: MealBasket }) {
  const { common, foodLibrary, meal } = he;
  return (
    <Stack>
      <Divider />
      <TextField
        label={foodLibrary.mealName}
        placeholder={foodLibrary.mealName}
        value={basket.title}
        onChangeText={basket.rename}
      />
      {basket.rows.map(({ product: { code, name }, amountG }, index) => (
        <Fragment key={code}>
          {index > 0 ? <Divider /> : null}
          <Txt weight="bold">{name}</Txt>
          <Row wrap justify="space-between">
            <Row gap={space.xs}>
              <AmountControl
                symbol="−"
                accessibilityLabel={`${meal.decreaseAmount}: ${name}`}
                onPress={() => basket.step(code, -STEP_G)}
              />
              <Txt aria-live="polite">{gramsText(amountG)}</Txt>
              <AmountControl
                symbol="+"
                accessibilityLabel={`${meal.increaseAmount}: ${name}`}
                onPress={() => basket.step(code, STEP_G)}
              />
            </Row>
            <Chip
              tone="danger"
              label={common.delete}
              accessibilityLabel={`${common.delete}: ${name}`}
              onPress={() => {
                basket.remove(code);
                system.announce(`${common.deleted}: ${name}`);
              }}
            />
          </Row>
        </Fragment>
      ))}
    </Stack>
  );
}
