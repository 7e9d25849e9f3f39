import { type PropsWithChildren, useEffect } from 'react';
import { ActivityIndicator, StyleSheet, View } from 'react-native';
import { he } from '@/i18n/he';
import { splash } from '@/platform/splash';
import { StateView, Txt, useDelayedFlag, Wordmark } from '@/ui';
import { space, useTheme } from '@/ui/theme';

function Page({ children }: PropsWithChildren) {
  const { colors } = useTheme();
  return <View style={[styles.page, { backgroundColor: colors.bg }]}>{children}</View>;
}

/** Shown until the record has loaded. Blank at first, because most starts take only a moment. */
export function BootScreen() {
  const { colors } = useTheme();
  const isSlow = useDelayedFlag();
  // Without an owner yet, nothing else uncovers it.
  useEffect(() => {
    if (isSlow) splash.hide();
  }, [isSlow]);
  return (
    <Page>
      {isSlow ? (
        <>
          <Wordmark width={120} height={56} />
          <ActivityIndicator color={colors.action} />
          <Txt variant="bodySm" tone="muted">
            {he.auth.checking}
          </Txt>
        </>
      ) : null}
    </Page>
  );
}

type BootFailureProps = {
  title: string;
  body?: string;
  onRetry: () => void;
  onSignOut?: () => void;
};

/** Replaces the boot screen when the record or the account could not be loaded. */
export function BootFailure({ title, body, onRetry, onSignOut }: BootFailureProps) {
  useEffect(() => splash.hide(), []);
  return (
    <Page>
      <View style={styles.failure}>
        <StateView
          state="error"
          title={title}
          body={body}
          actionLabel={he.common.retry}
          onAction={onRetry}
          secondaryLabel={he.auth.signOut}
          onSecondary={onSignOut}
        />
      </View>
    </Page>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: space.md },
  failure: { width: '100%', maxWidth: 420, padding: space.xl },
});
