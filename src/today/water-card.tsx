import { formatNumber, formatVolume } from '@/i18n/format';
import { he } from '@/i18n/he';
import { ownGoal } from '@/store/goals';
import { hydrationProgress } from '@/store/hydration';
import type { GoalVersionRow } from '@/store/tables/profile';
import { Button, Card, ProgressBar, Row, Stack, space, Txt, useTheme } from '@/ui';
import type { DayData } from './read-day';
import type { QuickDrink } from './use-quick-drink';

type WaterCardProps = {
  hydration: DayData['hydration'];
  goals: readonly GoalVersionRow[];
  drink: QuickDrink;
};

export function WaterCard({ hydration, goals, drink }: WaterCardProps) {
  const { common, hydration: texts, journal } = he;
  const { colors } = useTheme();
  const goalMl = ownGoal(goals, 'water');
  const { ratio } = hydrationProgress(hydration, { beveragesMl: goalMl });
  const drunk = formatVolume(hydration.beveragesMl);
  const source = journal.drinksFromBeverages;
  return (
    <Card>
      <Stack gap={space.md}>
        <Row justify="space-between" wrap>
          <Txt variant="h3" weight="bold">
            {texts.title}
          </Txt>
          <Txt weight="medium">
            {goalMl ? `${drunk} ${common.of} ${formatVolume(goalMl)}` : drunk}
          </Txt>
        </Row>
        <ProgressBar ratio={ratio} color={colors.domainWater} accessibilityLabel={texts.title} />
        <Txt variant="caption" tone="muted">
          {hydration.duplicatesSkipped > 0 ? `${source} · ${texts.linkedToMeal}` : source}
        </Txt>
        <Button
          variant="secondary"
          label={`+ ${texts.addCup} ${formatNumber(drink.volumeMl)}`}
          repeats
          onPress={() => drink.add('card')}
        />
      </Stack>
    </Card>
  );
}
