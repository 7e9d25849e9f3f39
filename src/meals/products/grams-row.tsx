/*
 * Lets the user change a product's grams by typing or with two buttons. The state belongs to the
 * caller, which passes in the result of `useGrams`. Typing changes only the draft there, and
 * leaving or submitting the field commits it. The buttons step from a valid draft if there is one,
 * or else from the current amount.
 */
import { he } from '@/i18n/he';
import { system } from '@/platform/system';
import { Row, space, TextField, Txt, useTheme } from '@/ui';
import { AmountControl } from '../editor/amount-control';
import { gramsText } from '../nutrition/nutrition-text';
import type { GramsInput } from './use-grams';

const STEP_G = 10;

/**
 * `name` is not displayed. It goes into the accessibility labels, to tell the controls of several
 * products apart.
 */
type GramsRowProps = { amount: GramsInput; name: string };

/** The amount of a product in grams: a number field between minus and plus. */
export function GramsRow({ amount, name }: GramsRowProps) {
  const { common, foodLibrary, meal } = he;
  const { size } = useTheme();
  // Announces the amount that `step` returns, since `amount.amount` still has the value of this
  // render.
  const step = (grams: number) => system.announce(gramsText(amount.step(grams)));
  return (
    <Row wrap justify="space-between">
      <Txt variant="bodySm" weight="medium">
        {foodLibrary.amount}
      </Txt>
      <Row gap={space.xs} style={{ maxWidth: '100%' }}>
        <AmountControl
          symbol="−"
          accessibilityLabel={`${meal.decreaseAmount}: ${name}`}
          onPress={() => step(-STEP_G)}
        />
        <TextField
          label={`${foodLibrary.amount}: ${name}`}
          inputMode="decimal"
          selectTextOnFocus
          value={amount.text}
          onChangeText={amount.changeText}
          onBlur={amount.commit}
          onSubmitEditing={amount.commit}
          style={{ flexShrink: 1, width: 5 * size('h3'), minHeight: 48, textAlign: 'center' }}
        />
        <Txt variant="bodySm" tone="muted">
          {common.grams}
        </Txt>
        <AmountControl
          symbol="+"
          accessibilityLabel={`${meal.increaseAmount}: ${name}`}
          onPress={() => step(STEP_G)}
        />
      </Row>
    </Row>
  );
}
