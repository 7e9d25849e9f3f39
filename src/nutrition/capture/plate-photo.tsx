import { StyleSheet } from 'react-native';
import { StoredImage } from '@/platform/stored-image';
import { useApp } from '@/shell/use-app';
import { radius } from '@/ui';

/** What was photographed, as wide as there is room. */
export function PlatePhoto({ uri }: { uri: string | null }) {
  const { editPhotoLabel } = useApp().strings.meal;
  if (!uri) return null;
  return (
    <StoredImage uri={uri} aria-label={editPhotoLabel} resizeMode="cover" style={styles.photo} />
  );
}

const styles = StyleSheet.create({
  photo: { width: '100%', height: 180, borderRadius: radius.lg },
});
