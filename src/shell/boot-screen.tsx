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

/** Shown until somebody's record is ready; empty at first, as most starts are short. */
export function BootScreen() {
  const { colors } = useTheme();
  const lasts = useDelayedFlag();
  return (
    <Page>
      {lasts ? (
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

/** Takes the boot screen's place when the record cannot be shown. */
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
