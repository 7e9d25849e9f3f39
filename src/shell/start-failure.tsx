import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { he } from '@/i18n/he';
import { DatabaseInUseError } from '@/platform/database/types';
import { splash } from '@/platform/splash';
import { StateView, space } from '@/ui';
import { ThemeProvider, useTheme } from '@/ui/theme';

type StartFailureProps = { reason: unknown; onRetry: () => void };

/** The settings are in the record that does not open, so the phone's own look serves. */
export function StartFailure(props: StartFailureProps) {
  return (
    <ThemeProvider preference="system">
      <Failure {...props} />
    </ThemeProvider>
  );
}

function Failure({ reason, onRetry }: StartFailureProps) {
  const { colors } = useTheme();
  const { startUp, common } = he;
  const isOtherTab = reason instanceof DatabaseInUseError;

  useEffect(() => splash.hide(), []);
  useEffect(() => {
    if (!isOtherTab) console.warn('[OVRA] האפליקציה לא נפתחה:', reason);
  }, [isOtherTab, reason]);

  return (
    <View style={[styles.page, { backgroundColor: colors.bg }]}>
      <View style={styles.message}>
        <StateView
          state={isOtherTab ? 'permission' : 'error'}
          title={isOtherTab ? startUp.otherTabTitle : startUp.failedTitle}
          body={isOtherTab ? startUp.otherTabBody : startUp.failedBody}
          actionLabel={common.retry}
          onAction={onRetry}
        />
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', padding: space.xl },
  message: { width: '100%', maxWidth: 420 },
});
