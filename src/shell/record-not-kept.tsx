import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { he } from '@/i18n/he';
import { useApp } from '@/screen/use-app';
import { Banner, space, useTheme } from '@/ui';

/** Warns while the store is only in memory, where entries are lost when the application ends. */
export function RecordNotKept() {
  const { store } = useApp();
  const { colors } = useTheme();
  const { top } = useSafeAreaInsets();
  if (store.keepsRecords) return null;
  const { notKeptTitle, notKeptBody } = he.startUp;
  return (
    <View style={[styles.strip, { paddingTop: top + space.sm, backgroundColor: colors.bg }]}>
      <Banner tone="warning" title={notKeptTitle} body={notKeptBody} />
    </View>
  );
}

const styles = StyleSheet.create({
  strip: { paddingHorizontal: space.lg, paddingBottom: space.sm },
});
