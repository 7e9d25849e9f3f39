import { useEffect } from 'react';
import { Pressable, StyleSheet, Text, useColorScheme, View } from 'react-native';
import { he } from '@/i18n/he';
import { DatabaseInUseError } from '@/platform/database/types';
import { splash } from '@/platform/splash';
import { palettes } from '@/ui/theme/palettes';

type StartFailureProps = { reason: unknown; onRetry: () => void };

/** Drawn when the record does not open: the theme and its settings are not there yet. */
export function StartFailure({ reason, onRetry }: StartFailureProps) {
  const colors = palettes[useColorScheme() === 'dark' ? 'dark' : 'light'];
  const ink = { color: colors.text };
  const isOtherTab = reason instanceof DatabaseInUseError;
  const { startUp, common } = he;

  useEffect(() => splash.hide(), []);
  useEffect(() => {
    if (!isOtherTab) console.warn('[OVRA] האפליקציה לא נפתחה:', reason);
  }, [isOtherTab, reason]);

  return (
    <View style={[styles.page, { backgroundColor: colors.bg }]}>
      <Text accessibilityRole="header" style={[styles.title, ink]}>
        {isOtherTab ? startUp.otherTabTitle : startUp.failedTitle}
      </Text>
      <Text style={[styles.body, ink]}>
        {isOtherTab ? startUp.otherTabBody : startUp.failedBody}
      </Text>
      <Pressable
        accessibilityRole="button"
        onPress={onRetry}
        style={[styles.button, { backgroundColor: colors.action }]}
      >
        <Text style={[styles.label, { color: colors.onAction }]}>{common.retry}</Text>
      </Pressable>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: 32, gap: 12 },
  title: { fontSize: 22, fontWeight: '700', textAlign: 'center' },
  body: { fontSize: 16, lineHeight: 24, textAlign: 'center', maxWidth: 360 },
  button: {
    minHeight: 48,
    minWidth: 160,
    marginTop: 12,
    paddingHorizontal: 24,
    borderRadius: 24,
    alignItems: 'center',
    justifyContent: 'center',
  },
  label: { fontSize: 16, fontWeight: '700' },
});
