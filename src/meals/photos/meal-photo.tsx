/*
 * Shows a stored meal photo at full width and a fixed height, cropped to fill that area, or
 * nothing when the address is null or empty.
 */
import { StyleSheet } from 'react-native';
import { he } from '@/i18n/he';
import { StoredImage } from '@/platform/stored-image';
import { radius } from '@/ui';

/** A meal's photo in full width. */
export function MealPhoto({ uri }: { uri: string | null }) {
  const { editPhotoLabel } = he.meal;
  if (!uri) return null;
  return (
    <StoredImage uri={uri} aria-label={editPhotoLabel} resizeMode="cover" style={styles.photo} />
  );
}

const styles = StyleSheet.create({
  photo: { width: '100%', height: 180, borderRadius: radius.lg },
});
