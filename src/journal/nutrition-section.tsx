import { useRouter } from 'expo-router';
import { StyleSheet } from 'react-native';
import { counted } from '@/i18n/counted';
import { he } from '@/i18n/he';
import { mealRoute } from '@/meals/meal-address';
import { MEAL_SLOTS } from '@/store/enums';
import { totalsFromMeals } from '@/store/meals';
import { Banner, Button, CameraIcon, Row, SectionHeader, Stack, space, useTheme } from '@/ui';
import { NutritionSummary } from './nutrition-summary';
import type { JournalDay } from './read-journal';
import { SlotCard } from './slot-card';

export function NutritionSection({ day }: { day: JournalDay }) {
  const { journal } = he;
  const { unconfirmedCount } = totalsFromMeals(day.meals);
  return (
    <Stack gap={space.lg}>
      <NutritionSummary day={day} />
      {unconfirmedCount > 0 ? (
        <Banner
          tone="warning"
          title={journal.notConfirmed}
          body={counted(unconfirmedCount, 'meals')}
        />
      ) : null}
      <Shortcuts date={day.date} />
      <Stack>
        <SectionHeader title={journal.meals} />
        {MEAL_SLOTS.map((slot) => (
          <SlotCard key={slot} slot={slot} day={day} />
        ))}
      </Stack>
    </Stack>
  );
}

function Shortcuts({ date }: { date: string }) {
  const { foodLibrary, journal } = he;
  const { colors, textScale } = useTheme();
  const router = useRouter();
  const shape = [styles.shortcut, { flexBasis: 150 * textScale }];
  return (
    <Row wrap align="stretch" testID="journal-meal-shortcuts">
      <Button
        label={journal.photoMeal}
        icon={<CameraIcon color={colors.onAction} />}
        onPress={() => router.push(mealRoute('/meal/capture', { date }))}
        style={shape}
      />
      <Button
        variant="secondary"
        label={foodLibrary.open}
        onPress={() => router.push('/food')}
        style={shape}
      />
    </Row>
  );
}

const styles = StyleSheet.create({ shortcut: { flexGrow: 1, alignSelf: 'auto' } });
