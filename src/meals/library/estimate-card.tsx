import type { MealEstimate } from '@/ai/ai-results';
import { formatTenths } from '@/i18n/format';
import { he } from '@/i18n/he';
import { totalKnownNutrition } from '@/store/nutrients';
import { Badge, Banner, Button, Card, Row, SectionHeader, Stack, space, Txt } from '@/ui';
import { Nutrients } from '../nutrition/nutrients';
import type { AddState } from './use-food-estimate';

type FoodEstimateCardProps = {
  estimate: MealEstimate;
  added: AddState;
  contextual: boolean;
  onAdd: () => void;
  onRetry: () => void;
};

/** The AI service's estimate of a food, marked as approximate. */
export function FoodEstimateCard({
  estimate,
  added,
  contextual,
  onAdd,
  onRetry,
}: FoodEstimateCardProps) {
  const { foodLibrary } = he;
  const { title, items } = estimate;
  const [item, ...others] = items;
  if (!item) return null;
  const addLabel = contextual ? foodLibrary.saveSelectedMeal : foodLibrary.aiAddToday;
  const addedLabel = contextual ? foodLibrary.aiAddedToSelectedMeal : foodLibrary.aiAddedToday;
  return (
    <Card variant="accent">
      <Stack>
        <Row wrap>
          <Badge tone="warning" label={foodLibrary.aiEstimateTitle} />
          <Badge label={foodLibrary.aiEstimateApproximate} />
        </Row>
        {others.length > 0 ? (
          <SectionHeader title={title} />
        ) : (
          <SectionHeader title={item.name} subtitle={title} />
        )}
        <Banner tone="warning" title={foodLibrary.aiEstimateNotice} />
        <Stack gap={2}>
          {items.map(({ name, amount, unit }, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a dish may hold the same food twice
            <Row key={index} wrap justify="space-between">
              <Txt variant="bodySm" weight="bold">
                {others.length > 0 ? name : foodLibrary.aiEstimatedAmount}
              </Txt>
              <Txt variant="bodySm">{`${formatTenths(amount)} ${foodLibrary.aiUnits[unit]}`}</Txt>
            </Row>
          ))}
        </Stack>
        <Nutrients food={totalKnownNutrition(items)} />
        {estimate.openQuestions.length > 0 ? (
          <Stack gap={2}>
            <Txt variant="caption" weight="bold">
              {foodLibrary.aiQuestions}
            </Txt>
            {estimate.openQuestions.map((question) => (
              <Txt key={question} variant="caption" tone="muted">
                {`• ${question}`}
              </Txt>
            ))}
          </Stack>
        ) : null}
        {estimate.missingFields.length > 0 ? (
          <Stack gap={2}>
            <Txt variant="caption" weight="bold">
              {foodLibrary.aiMissing}
            </Txt>
            <Txt variant="caption" tone="muted">
              {estimate.missingFields.join(' · ')}
            </Txt>
          </Stack>
        ) : null}
        {added === 'failed' ? <Banner tone="danger" title={foodLibrary.aiAddFailed} /> : null}
        <Row wrap>
          <Button
            label={added === 'saved' ? addedLabel : addLabel}
            disabled={added === 'saved'}
            loading={added === 'saving'}
            onPress={onAdd}
            style={{ flexGrow: 1, flexBasis: '50%', paddingHorizontal: space.md }}
          />
          <Button
            variant="secondary"
            fullWidth={false}
            label={foodLibrary.aiRetry}
            disabled={added === 'saving'}
            onPress={onRetry}
            style={{ paddingHorizontal: space.md }}
          />
        </Row>
      </Stack>
    </Card>
  );
}
