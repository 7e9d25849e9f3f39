import { counted } from '@/i18n/counted';
import { formatTenths } from '@/i18n/format';
import { he } from '@/i18n/he';
import { useHideableNumbers } from '@/screen/hidden-numbers';
import { totalKnownNutrition } from '@/store/nutrients';
import { Button, Card, Chip, Row, SectionHeader, Stack, space, Txt } from '@/ui';
import type { FixedMeal } from '../fixed-meals';
import { kcalText } from '../nutrition/nutrition-text';

type TemplateCardProps = {
  meal: FixedMeal;
  contextual: boolean;
  saving: boolean;
  onAdd: () => void;
  onDelete: () => void;
};

export function TemplateCard({ meal, contextual, saving, onAdd, onDelete }: TemplateCardProps) {
  const { common, foodLibrary } = he;
  const { title, items } = meal;
  const addLabel = contextual ? foodLibrary.saveSelectedMeal : foodLibrary.addMealToday;
  const energy = useHideableNumbers([kcalText(totalKnownNutrition(items).kcal)]);
  return (
    <Card>
      <Stack gap={space.sm}>
        <SectionHeader
          title={title}
          subtitle={[counted(items.length, 'products'), ...energy].join(' · ')}
        />
        <Stack gap={2}>
          {items.map(({ name, amount, unit }, index) => (
            // biome-ignore lint/suspicious/noArrayIndexKey: a meal may hold the same food twice
            <Txt key={index} variant="bodySm" tone="muted">
              {`• ${name}, ${formatTenths(amount)} ${foodLibrary.aiUnits[unit]}`}
            </Txt>
          ))}
        </Stack>
        <Row>
          <Button
            label={addLabel}
            accessibilityLabel={`${addLabel}: ${title}`}
            loading={saving}
            onPress={onAdd}
            style={{ flex: 1 }}
          />
          <Chip
            tone="danger"
            label={common.delete}
            accessibilityLabel={`${common.delete}: ${title}`}
            onPress={() => {
              if (!saving) onDelete();
            }}
          />
        </Row>
      </Stack>
    </Card>
  );
}
