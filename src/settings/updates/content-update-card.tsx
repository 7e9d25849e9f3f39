import { View } from 'react-native';
import { ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { Banner, Button, Card, Stack, StateView, space, Txt } from '@/ui';
import { type AppUpdateError, isUpdateBusy, newerAndroidRelease } from './app-update-coordinator';
import type { AppUpdates } from './use-app-updates';

type ContentUpdateProps = { updates: AppUpdates; isFromStore: boolean };

export function ContentUpdateCard({ updates, isFromStore }: ContentUpdateProps) {
  const { appUpdates } = he;
  const { state } = updates;
  return (
    <Card>
      <Stack>
        {state.installation && !state.installation.supported ? (
          <Unsupported platform={state.installation.platform} isFromStore={isFromStore} />
        ) : null}
        <Candidate updates={updates} />
        <Button
          variant="secondary"
          label={appUpdates.check}
          loading={state.phase === 'checking'}
          disabled={isUpdateBusy(state)}
          onPress={updates.check}
        />
        {/* Below the button, which stays under the finger that pressed it. */}
        <Outcome state={state} isFromStore={isFromStore} />
      </Stack>
    </Card>
  );
}

function Unsupported({ platform, isFromStore }: { platform: string; isFromStore: boolean }) {
  const { playUnsupportedBody, webBody, unsupportedBody } = he.appUpdates;
  const body = platform === 'web' ? webBody : unsupportedBody;
  return <Txt variant="bodySm">{isFromStore ? playUnsupportedBody : body}</Txt>;
}

/** Newer content, from being found to being started. */
function Candidate({ updates }: { updates: AppUpdates }) {
  const { appUpdates } = he;
  const { phase, candidate } = updates.state;
  if (phase === 'loading' || phase === 'checking') {
    return <StateView compact state="loading" title={appUpdates.checking} />;
  }
  if (phase === 'applying') {
    return <StateView compact state="loading" title={appUpdates.applying} />;
  }
  if (phase === 'downloading') {
    return (
      <View>
        <StateView compact state="loading" title={appUpdates.downloading} />
        <Txt variant="bodySm" align="center">
          {appUpdates.downloadingBody}
        </Txt>
      </View>
    );
  }
  if (phase !== 'available' && phase !== 'ready') return null;
  const isReady = phase === 'ready';
  const title = isReady ? appUpdates.readyTitle : appUpdates.availableTitle;
  return (
    <>
      <Stack gap={space.xs}>
        <Txt variant="h3" weight="bold">
          {candidate?.version ? `${title} ${ltr(candidate.version)}` : title}
        </Txt>
        {candidate?.message ? <Txt>{candidate.message}</Txt> : null}
        {isReady ? <Txt variant="bodySm">{appUpdates.readyBody}</Txt> : null}
      </Stack>
      {isReady ? (
        <Button label={appUpdates.apply} onPress={updates.apply} />
      ) : (
        <Button label={appUpdates.download} onPress={updates.download} />
      )}
    </>
  );
}

function Outcome({ state, isFromStore }: { state: AppUpdates['state']; isFromStore: boolean }) {
  const { appUpdates } = he;
  const { phase, error, blocker } = state;
  const errors: Partial<Record<AppUpdateError, string>> = {
    offline: appUpdates.offlineTitle,
    check: appUpdates.checkError,
    download: appUpdates.downloadError,
    apply: appUpdates.applyError,
  };
  const blockers = {
    sleep: appUpdates.sleepBlocked,
    workout: appUpdates.workoutBlocked,
    background: appUpdates.backgroundBlocked,
  } satisfies Record<NonNullable<typeof blocker>, string>;

  const trouble = error && errors[error];
  if (trouble) return <Banner tone="warning" title={trouble} />;
  if (blocker) return <Banner tone="warning" title={blockers[blocker]} />;
  if (phase === 'current') {
    const body = isFromStore ? appUpdates.playCurrentBody : appUpdates.currentBody;
    return <Banner tone="success" title={appUpdates.currentTitle} body={body} />;
  }
  // Where content never changes by itself, the press was about the release alone.
  const isNewest = phase === 'unsupported' && state.releaseChecked && !newerAndroidRelease(state);
  return isNewest ? <Banner tone="success" title={appUpdates.newestRelease} /> : null;
}
