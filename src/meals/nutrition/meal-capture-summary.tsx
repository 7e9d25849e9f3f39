import type { ReactNode } from 'react';
import { formatNumber } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useHidesNumbers } from '@/screen/hidden-numbers';
import { NUTRIENT_NAMES, NUTRIENTS, type Nutrition } from '@/store/nutrients';
import { Card, Row, Stack, space, Txt } from '@/ui';
import { MealMacroTile } from './meal-macro-tile';

type MealCaptureSummaryProps = {
  /** The prefix of the card's test ids. */
  name: string;
  /** Above the numbers. Shown also when numbers are hidden. */
  heading?: ReactNode;
  caption: string;
  totals: Nutrition;
  proteinGoal?: number | null;
  badges?: ReactNode;
  note?: string;
  /** Between the energy and the other nutrients. */
  children?: ReactNode;
};

/** The total nutrition of a meal or a day. */
export function MealCaptureSummary(props: MealCaptureSummaryProps) {
  const { name, heading } = props;
  const hidesNumbers = useHidesNumbers();
  if (hidesNumbers && !heading) return null;
  return (
    <Card variant="brand" testID={`${name}-nutrition-summary`} style={{ padding: space.lg }}>
      <Stack>
        {heading}
        {hidesNumbers ? null : <Totals {...props} />}
      </Stack>
    </Card>
  );
}

function Totals(props: MealCaptureSummaryProps) {
  const { name, caption, totals, proteinGoal, badges, note, children } = props;
  const { common } = he;
  const { kcal } = totals;
  return (
    <>
      <Row wrap justify="space-between" align="flex-end">
        <Stack gap={0}>
          <Txt variant="caption" tone="onBrandMuted">
            {caption}
          </Txt>
          <Row wrap align="baseline" gap={space.xs}>
            <Txt
              testID={`${name}-calories-total`}
              variant={kcal === null ? 'h2' : 'display'}
              weight="black"
              tone="onBrand"
              accessibilityRole="text"
            >
              {kcal === null ? common.noData : formatNumber(kcal)}
            </Txt>
            {kcal === null ? null : <Txt tone="onBrandMuted">{common.kcal}</Txt>}
          </Row>
        </Stack>
        <Row wrap>{badges}</Row>
      </Row>
      {children}
      <Row wrap align="stretch" testID={`${name}-macros`}>
        {NUTRIENT_NAMES.filter((nutrient) => nutrient !== 'kcal').map((nutrient) => (
          <MealMacroTile
            key={nutrient}
            testID={`${name}-macro-${NUTRIENTS[nutrient].id}`}
            label={NUTRIENTS[nutrient].label}
            value={totals[nutrient]}
            goal={nutrient === 'proteinG' ? proteinGoal : null}
          />
        ))}
      </Row>
      {note ? (
        <Txt variant="tiny" tone="onBrandMuted">
          {note}
        </Txt>
      ) : null}
    </>
  );
}
