import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { useApp } from '@/shell/use-app';
import { KeyboardAwareScreen, Screen, StateView, space, useTheme } from '@/ui';
import { BrandHeader } from './brand-header';
import type { LoginMethods } from './login-methods';
import { SignInActions } from './sign-in-actions';
import { type AuthMethodsState, useAuthMethods } from './use-auth-methods';

const NARROW = 640;

export function LoginScreen() {
  const { auth } = useApp().strings;
  const { state, check } = useAuthMethods();

  if (state.kind === 'ready') return <SignInView methods={state.methods} />;
  if (state.kind === 'checking') {
    return (
      <Screen scroll={false} maxWidth={NARROW}>
        <StateView state="loading" title={auth.checkingMethods} />
      </Screen>
    );
  }
  return <NoWayIn state={state} onRetry={check} />;
}

/** Side by side where there is room for two columns of comfortable text. */
function SignInView({ methods }: { methods: LoginMethods }) {
  const { width } = useWindowDimensions();
  const { textScale } = useTheme();
  const isWide = width >= 840 && textScale <= 1.15;
  const column = isWide && styles.column;
  return (
    <KeyboardAwareScreen maxWidth={1060}>
      <View style={isWide && styles.columns}>
        <View style={column}>
          <BrandHeader />
        </View>
        <View style={column}>
          <SignInActions methods={methods} />
        </View>
      </View>
    </KeyboardAwareScreen>
  );
}

type NoWayInProps = {
  state: Extract<AuthMethodsState, { kind: 'failed' | 'none' }>;
  onRetry: () => void;
};

function NoWayIn({ state, onRetry }: NoWayInProps) {
  const { auth, states } = useApp().strings;
  const retry = { actionLabel: auth.methodsRetry, onAction: onRetry };
  const isOffline = state.kind === 'failed' && state.error?.isNetworkIssue;
  return (
    <Screen maxWidth={NARROW}>
      <BrandHeader />
      {state.kind === 'none' ? (
        <StateView
          state="permission"
          title={auth.noMethodsTitle}
          body={auth.noMethodsBody}
          {...retry}
        />
      ) : (
        <StateView
          state={isOffline ? 'offline' : 'error'}
          title={isOffline ? states.offlineTitle : auth.methodsFailedTitle}
          body={state.error?.message ?? states.errorBody}
          {...retry}
        />
      )}
    </Screen>
  );
}

const styles = StyleSheet.create({
  columns: { flexDirection: 'row', gap: space.xxxl },
  column: { flex: 1 },
});
