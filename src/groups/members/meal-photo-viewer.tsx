import { Image, Modal, StyleSheet, View } from 'react-native';
import { he } from '@/i18n/he';
import { Button, radius, space, useTheme } from '@/ui';

type MealPhotoViewerProps = {
  /** Null when no photo is open, or the open one is no longer shared. */
  uri: string | null;
  onClose: () => void;
};

/** Shows a meal photo in full size over the screen. */
export function MealPhotoViewer({ uri, onClose }: MealPhotoViewerProps) {
  const { groups } = he;
  const { reduceMotion } = useTheme();
  if (!uri) return null;
  return (
    <Modal transparent animationType={reduceMotion ? 'none' : 'fade'} onRequestClose={onClose}>
      <View style={styles.backdrop}>
        <View style={styles.column}>
          <Image
            accessibilityLabel={groups.sharing.mealPhotosTitle}
            source={{ uri }}
            resizeMode="contain"
            style={styles.photo}
          />
          <Button variant="secondary" label={groups.photoClose} onPress={onClose} />
        </View>
      </View>
    </Modal>
  );
}

const styles = StyleSheet.create({
  backdrop: {
    flex: 1,
    alignItems: 'center',
    justifyContent: 'center',
    padding: space.lg,
    backgroundColor: 'rgba(0, 0, 0, 0.85)',
  },
  column: { width: '100%', maxWidth: 480, gap: space.lg },
  photo: { width: '100%', aspectRatio: 1, borderRadius: radius.md },
});
