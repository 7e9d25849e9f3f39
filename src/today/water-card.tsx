import { View } from 'react-native';
import { formatNumber, formatVolume, formatVolumeOf } from '@/i18n/format';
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
  /** Drinking is what people do most, unless something else comes first. */
  isMain: boolean;
};

export function WaterCard({ hydration, goals, drink, isMain }: WaterCardProps) {
  const { common, hydration: texts, journal } = he;
  const { colors } = useTheme();
  const goalMl = ownGoal(goals, 'water');
  const { ratio } = hydrationProgress(hydration, { beveragesMl: goalMl });
  const { beveragesMl } = hydration;
  // As long as each other, so that the button below stays where it is.
  const notes = {
    none: { text: journal.drinksFromBeverages, tone: 'muted' },
    saved: { text: texts.cupAdded, tone: 'success' },
    failed: { text: common.notSaved, tone: 'warning' },
  } as const;
  const { text, tone } = notes[drink.outcome];
  return (
    <Card>
      <Stack gap={space.md}>
        <Row justify="space-between" wrap>
          <Txt variant="h3" weight="bold">
            {texts.title}
          </Txt>
          <Txt weight="medium">
            {goalMl ? formatVolumeOf(beveragesMl, goalMl) : formatVolume(beveragesMl)}
          </Txt>
        </Row>
        {/* Without a goal there is nothing for it to tell. */}
        <View aria-hidden={ratio === null}>
          <ProgressBar ratio={ratio} color={colors.domainWater} accessibilityLabel={texts.title} />
        </View>
        <Txt variant="caption" tone={tone}>
          {hydration.duplicatesSkipped > 0 ? `${text} · ${texts.linkedToMeal}` : text}
        </Txt>
        <Button
          variant={isMain ? 'primary' : 'secondary'}
          label={`+ ${texts.addCup} ${formatNumber(drink.volumeMl)}`}
          loading={drink.adding}
          onPress={drink.add}
        />
      </Stack>
    </Card>
  );
}
