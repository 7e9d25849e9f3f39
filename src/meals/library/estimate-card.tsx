import type { MealEstimate } from '@/ai/ai-results';
import { he } from '@/i18n/he';
import { Badge, Banner, Button, Card, Row, SectionHeader, Stack, space, Txt } from '@/ui';
import { formatAmount } from '../amounts';
import { NutritionLine } from '../nutrition/nutrition-line';
import type { AddState } from './use-food-estimate';

type FoodEstimateCardProps = {
  estimate: MealEstimate;
  added: AddState;
  addLabel: string;
  onAdd: () => void;
  onRetry: () => void;
};

/** What a food probably holds, never to be taken for what is printed on a packet. */
export function FoodEstimateCard({
  estimate,
  added,
  addLabel,
  onAdd,
  onRetry,
}: FoodEstimateCardProps) {
  const { foodLibrary } = he;
  const [item] = estimate.items;
  if (!item) return null;
  return (
    <Card variant="accent">
      <Stack>
        <Row wrap>
          <Badge tone="warning" label={foodLibrary.aiEstimateTitle} />
          <Badge label={foodLibrary.aiEstimateApproximate} />
        </Row>
        <SectionHeader title={item.name} subtitle={estimate.title} />
        <Banner tone="warning" title={foodLibrary.aiEstimateNotice} />
        <Row wrap justify="space-between">
          <Txt variant="bodySm" weight="bold">
            {foodLibrary.aiEstimatedAmount}
          </Txt>
          <Txt variant="bodySm">
            {`${formatAmount(item.amount)} ${foodLibrary.aiUnits[item.unit]}`}
          </Txt>
        </Row>
        <NutritionLine food={item} />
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
        <Row>
          <Button
            label={added === 'saved' ? foodLibrary.aiAddedToSelectedMeal : addLabel}
            disabled={added === 'saved'}
            aria-busy={added === 'saving'}
            onPress={onAdd}
            style={{ flex: 1, paddingHorizontal: space.md }}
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
