import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { StoredImage } from '@/platform/stored-image';
import { Card, radius, Stack, space, ToggleRow } from '@/ui';
import { MealGroupPhotoPermission } from '../sharing/meal-group-photo-permission';
import type { MealForm } from './use-meal-form';

/** The photo, and whether friends see it. */
export function MealPhoto({ form }: { form: MealForm }) {
  const { groups, meal, privacy } = he;
  const { photoUri } = form.meal;
  if (!photoUri) return null;
  const { isShared } = form;
  return (
    <>
      <StoredImage
        uri={photoUri}
        aria-label={meal.editPhotoLabel}
        resizeMode="cover"
        style={styles.photo}
      />
      <Card style={styles.card}>
        <Stack>
          <ToggleRow
            title={groups.sharing.mealPhotosTitle}
            subtitle={privacy.shareMealPhotosBody}
            value={isShared}
            onValueChange={form.share}
            disabled={form.isSaving}
          />
          {isShared ? <MealGroupPhotoPermission disabled={form.isSaving} /> : null}
        </Stack>
      </Card>
    </>
  );
}

const styles = StyleSheet.create({
  photo: { width: '100%', height: 180, borderRadius: radius.lg },
  card: { paddingHorizontal: space.lg, paddingVertical: space.sm },
});
