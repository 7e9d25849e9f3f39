import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { StateView, Txt } from '@/ui';
import { useTheme } from '@/ui/theme';
import { useApp } from './use-app';
import { Wordmark } from './wordmark';

/** Shown while nobody's record is ready to be shown. */
export function BootScreen() {
  const { colors, space } = useTheme();
  const { profileLoadFailed, refresh, strings } = useApp();
  return (
    <View style={[styles.page, { backgroundColor: colors.bg, gap: space.md }]}>
      {profileLoadFailed ? (
        <View style={[styles.failure, { padding: space.xl }]}>
          <StateView
            state="error"
            title={strings.states.errorTitle}
            actionLabel={strings.common.retry}
            onAction={refresh}
          />
        </View>
      ) : (
        <>
          <Wordmark width={120} height={56} />
          <ActivityIndicator color={colors.action} />
          <Txt variant="bodySm" tone="muted">
            {strings.auth.checking}
          </Txt>
        </>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center' },
  failure: { width: '100%', maxWidth: 420 },
});
