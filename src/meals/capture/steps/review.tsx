import { StyleSheet } from 'react-native';
import { formatDate } from '@/i18n/format';
import { he } from '@/i18n/he';
import { hasMissingNutrition, totalKnownNutrition } from '@/store/nutrients';
import { Badge, Banner, Card, Stack, space, Txt, useTheme } from '@/ui';
import { ItemList } from '../../editor/item-list';
import { MealNameField } from '../../editor/meal-name-field';
import { MealCaptureSummary } from '../../nutrition/meal-capture-summary';
import { MealPhoto } from '../../photos/meal-photo';
import { ReviewedItem } from '../reviewed-item';
import type { MealCapture } from '../use-meal-capture';

/** Everything can be corrected here, and the summary follows each key. */
export function Review({ capture }: { capture: MealCapture }) {
  const { journal, labs, meal } = he;
  const { editor, photo, doubts } = capture;
  const isByHand = editor.items.some(({ dataSource }) => dataSource === 'manual');
  return (
    <>
      <Banner title={isByHand ? journal.manualMeal : meal.aiEstimate} body={journal.notConfirmed} />
      <MealPhoto uri={photo} />
      <MealNameField editor={editor} />
      <OpenQuestions questions={doubts.openQuestions} />
      <Summary capture={capture} />
      <ItemList subtitle={journal.estimate} editor={editor} Item={ReviewedItem} />
      {doubts.missingFields.length > 0 ? (
        <Banner
          tone="warning"
          title={meal.noMatch}
          body={`${labs.missingField}: ${doubts.missingFields.join(', ')}`}
        />
      ) : null}
      <Txt variant="caption" tone="muted" align="center">
        {journal.notConfirmed}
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

function Summary({ capture: { editor, date, slot } }: { capture: MealCapture }) {
  const { journal, meal } = he;
  const { items } = editor.current;
  return (
    <MealCaptureSummary
      name="capture"
      caption={`${meal.captureContext}: ${journal[slot]} · ${formatDate(date)}`}
      totals={totalKnownNutrition(items)}
      note={meal.liveSummary}
      badges={
        items.some(hasMissingNutrition) ? (
          <Badge tone="warning" label={meal.partialNutrition} />
        ) : null
      }
    />
  );
}

const styles = StyleSheet.create({
  questions: { padding: space.lg, borderStartWidth: 4 },
});
