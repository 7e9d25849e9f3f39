import { StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { Banner } from '@/ui';
import { useApp } from './use-app';

/** Stands as long as whatever is entered would vanish with the process. */
export function RecordNotKept() {
  const { store, strings } = useApp();
  const { top } = useSafeAreaInsets();
  if (store.keepsRecords) return null;
  return (
    <View style={[styles.place, { paddingTop: top + 8 }]}>
      <Banner tone="danger" title={strings.startUp.notKept} />
    </View>
  );
}

const styles = StyleSheet.create({ place: { paddingHorizontal: 16, paddingBottom: 8 } });
