import { StyleSheet, View } from 'react-native';
import { he } from '@/i18n/he';
import { StateView, space } from '@/ui';
import { BrandHeader } from './brand-header';
import type { LoginMethods } from './login-methods';
import { SignInActions } from './sign-in-actions';
import { SignInPage } from './sign-in-page';
import { type AuthMethodsState, useAuthMethods } from './use-auth-methods';
import { useTwoColumns } from './use-two-columns';

export function LoginScreen() {
  const { auth } = he;
  const { state, check } = useAuthMethods();

  if (state.kind === 'ready') return <SignInView methods={state.methods} />;
  if (state.kind === 'checking') {
    return (
      <SignInPage scroll={false}>
        <StateView state="loading" title={auth.checkingMethods} />
      </SignInPage>
    );
  }
  return <SignInUnavailable state={state} onRetry={check} />;
}

function SignInView({ methods }: { methods: LoginMethods }) {
  const hasTwoColumns = useTwoColumns();
  const column = hasTwoColumns && styles.column;
  return (
    <SignInPage maxWidth={1060}>
      <View style={hasTwoColumns && styles.columns}>
        <View style={column}>
          <BrandHeader />
        </View>
        <View style={column}>
          <SignInActions methods={methods} />
        </View>
      </View>
    </SignInPage>
  );
}

type SignInUnavailableProps = {
  state: Extract<AuthMethodsState, { kind: 'failed' | 'none' }>;
  onRetry: () => void;
};

function SignInUnavailable({ state, onRetry }: SignInUnavailableProps) {
  const { auth, states } = he;
  const retry = { actionLabel: auth.methodsRetry, onAction: onRetry };
  const isOffline = state.kind === 'failed' && state.error?.isNetworkIssue;
  return (
    <SignInPage>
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
    </SignInPage>
  );
}

const styles = StyleSheet.create({
  columns: { flexDirection: 'row', alignItems: 'center', gap: space.giant },
  column: { flex: 1 },
});
