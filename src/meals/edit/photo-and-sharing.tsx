import { useRouter } from 'expo-router';
import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { Banner, Card, Stack, space, ToggleRow } from '@/ui';
import { mealRoute } from '../meal-address';
import { listedSlot } from '../meal-time';
import { GroupPhotoPermission } from '../photos/group-photo-permission';
import { MealPhoto } from '../photos/meal-photo';
import type { MealForm } from './use-meal-form';

/** The photo, and whether friends see it. */
export function PhotoAndSharing({ form }: { form: MealForm }) {
  const { meal } = he;
  const { photoUri } = form.meal;
  if (!photoUri) return null;
  const { isShared } = form;
  return (
    <>
      <MealPhoto uri={photoUri} />
      <NotRecognized form={form} />
      <Card style={styles.card}>
        <Stack>
          <ToggleRow
            title={meal.sharePhotoTitle}
            subtitle={meal.sharePhotoBody}
            value={isShared}
            onValueChange={form.share}
            disabled={form.isSaving}
          />
          {isShared ? <GroupPhotoPermission disabled={form.isSaving} /> : null}
        </Stack>
      </Card>
    </>
  );
}

/** The phone had no network when it was taken, or somebody left before there was an answer. */
function NotRecognized({ form: { meal, isDraft, editor } }: { form: MealForm }) {
  const texts = he.meal;
  const router = useRouter();
  const { id, date, slot } = meal;
  if (!isDraft || editor.items.length > 0) return null;
  return (
    <Banner
      title={texts.notRecognized}
      actionLabel={texts.recognize}
      onAction={() =>
        router.replace(mealRoute('/meal/capture', { draft: id, date, slot: listedSlot(slot) }))
      }
    />
  );
}

const styles = StyleSheet.create({
  card: { paddingHorizontal: space.lg, paddingVertical: space.sm },
});
