import { StyleSheet } from 'react-native';
import { formatDate } from '@/i18n/format';
import { he } from '@/i18n/he';
import { HideableNumbers } from '@/screen/hidden-numbers';
import { mealItemHasMissingNutrition, totalKnownNutrition } from '@/store/nutrients';
import { Badge, Banner, Button, Card, Row, Stack, space, Txt, useTheme } from '@/ui';
import { MealNameField } from '../../editor/meal-name-field';
import { MealCaptureSummary } from '../../nutrition/meal-capture-summary';
import { MealPhoto } from '../../photos/meal-photo';
import { ReviewedItems } from '../reviewed-items';
import type { MealCapture } from '../use-meal-capture';
import type { MealSaving } from '../use-meal-saving';

type ReviewProps = { capture: MealCapture; saving: MealSaving };

/** Shows the estimated or entered items for correction, with their total. */
export function Review({ capture, saving }: ReviewProps) {
  const { common, journal, labs, meal } = he;
  const { editor, photo, uncertainty } = capture;
  const isManual = editor.items.some(({ dataSource }) => dataSource === 'manual');
  return (
    <>
      <Banner title={isManual ? journal.manualMeal : meal.aiEstimate} body={journal.notConfirmed} />
      <MealPhoto uri={photo} />
      <MealNameField editor={editor} />
      <OpenQuestions questions={uncertainty.openQuestions} />
      <Summary capture={capture} />
      <ReviewedItems editor={editor} />
      {uncertainty.missingFields.length > 0 ? (
        <Banner
          tone="warning"
          title={meal.noMatch}
          body={`${labs.missingField}: ${uncertainty.missingFields.join(', ')}`}
        />
      ) : null}
      <Button
        size="lg"
        label={common.next}
        disabled={!saving.canSave}
        onPress={() => capture.goTo('share')}
      />
      <Txt variant="caption" tone="muted" align="center">
        {saving.canSave ? journal.notConfirmed : meal.editInvalidBody}
      </Txt>
    </>
  );
}

function OpenQuestions({ questions }: { questions: readonly string[] }) {
  const { portionQuestion } = he.meal;
  const { colors } = useTheme();
  if (questions.length === 0) return null;
  return (
    <Card style={[styles.questions, { borderStartColor: colors.warning }]}>
      <Stack gap={space.xs}>
        <Txt weight="bold">{portionQuestion}</Txt>
        {questions.map((question) => (
          <Txt key={question} variant="bodySm" tone="muted">
            {`· ${question}`}
          </Txt>
        ))}
      </Stack>
    </Card>
  );
}

function Summary({ capture: { editor, context } }: { capture: MealCapture }) {
  const { journal, meal } = he;
  const { items } = editor.effective;
  return (
    <MealCaptureSummary
      name="capture"
      heading={
        <Row wrap justify="space-between">
          <Stack gap={0}>
            <Txt variant="caption" tone="onBrandMuted">
              {meal.captureContext}
            </Txt>
            <Txt weight="bold" tone="onBrand">
              {`${journal[context.slot]} · ${formatDate(context.date)}`}
            </Txt>
          </Stack>
          <HideableNumbers>
            {items.some(mealItemHasMissingNutrition) ? (
              <Badge tone="warning" label={meal.partialNutrition} />
            ) : null}
          </HideableNumbers>
        </Row>
      }
      caption={journal.calories}
      totals={totalKnownNutrition(items)}
      note={meal.liveSummary}
    />
  );
}

const styles = StyleSheet.create({
  questions: { padding: space.lg, borderStartWidth: 4 },
});
