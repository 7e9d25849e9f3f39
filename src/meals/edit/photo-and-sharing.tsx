import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { Card, Stack, space, ToggleRow } from '@/ui';
import { MealGroupPhotoPermission } from '../photos/meal-group-photo-permission';
import { MealPhoto } from '../photos/meal-photo';
import type { MealForm } from './use-meal-form';

/** The photo, and the switch that shares it with groups. */
export function PhotoAndSharing({ form }: { form: MealForm }) {
  const { meal } = he;
  const { photoUri } = form.meal;
  if (!photoUri) return null;
  const { isShared } = form;
  return (
    <>
      <MealPhoto uri={photoUri} />
      <Card style={styles.card}>
        <Stack>
          <ToggleRow
            title={meal.sharePhotoOnly}
            subtitle={meal.shareDefaultPhotoBody}
            value={isShared}
            onValueChange={form.setShared}
            disabled={form.isSaving}
          />
          {isShared ? <MealGroupPhotoPermission disabled={form.isSaving} /> : null}
        </Stack>
      </Card>
    </>
  );
}

const styles = StyleSheet.create({
  card: { paddingHorizontal: space.lg, paddingVertical: space.sm },
});
