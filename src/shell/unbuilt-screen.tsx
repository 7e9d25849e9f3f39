import { StyleSheet, Text, View } from 'react-native';
import { he } from '@/i18n/he';

/** Shown where a feature has no screen yet. */
export function UnbuiltScreen() {
  return (
    <View style={styles.page}>
      <Text style={styles.title}>{he.states.emptyTitle}</Text>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 24 },
  title: { fontSize: 20, textAlign: 'center' },
});
