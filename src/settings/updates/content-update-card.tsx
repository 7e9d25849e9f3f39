import { View } from 'react-native';
import { ltr } from '@/i18n/format';
import { he } from '@/i18n/he';
import { Banner, Button, Card, Stack, StateView, space, Txt } from '@/ui';
import { isUpdateBusy } from './app-update-coordinator';
import type { AppUpdates } from './use-app-updates';

type State = AppUpdates['state'];

const { appUpdates } = he;

const ERRORS: Record<NonNullable<State['error']>, string> = {
  offline: appUpdates.offlineTitle,
  check: appUpdates.checkError,
  download: appUpdates.downloadError,
  apply: appUpdates.applyError,
  apk: appUpdates.apkError,
};
const BLOCKERS: Record<NonNullable<State['blocker']>, string> = {
  sleep: appUpdates.sleepBlocked,
  workout: appUpdates.workoutBlocked,
  background: appUpdates.backgroundBlocked,
};

type ContentUpdateProps = { updates: AppUpdates; isFromStore: boolean };

/** State of the content update, with the button for its next step. */
export function ContentUpdateCard({ updates, isFromStore }: ContentUpdateProps) {
  const { state, check } = updates;
  const { installation, phase, error, blocker } = state;
  return (
    <Card>
      <Stack>
        <Progress phase={phase} />
        {installation && !installation.supported ? (
          <Unsupported platform={installation.platform} isFromStore={isFromStore} />
        ) : null}
        {phase === 'current' && !error ? (
          <Banner
            tone="success"
            title={appUpdates.currentTitle}
            body={isFromStore ? appUpdates.playCurrentBody : appUpdates.currentBody}
          />
        ) : null}
        <Candidate state={state} />
        {error ? <Banner tone="warning" title={ERRORS[error]} /> : null}
        {blocker ? <Banner tone="warning" title={BLOCKERS[blocker]} /> : null}
        {phase === 'ready' ? (
          <>
            <Txt variant="bodySm">{appUpdates.readyBody}</Txt>
            <Button label={appUpdates.apply} onPress={updates.apply} />
          </>
        ) : null}
        {phase === 'available' ? (
          <Button label={appUpdates.download} onPress={updates.download} />
        ) : null}
        <Button
          variant="secondary"
          label={appUpdates.check}
          loading={phase === 'checking'}
          disabled={isUpdateBusy(state)}
          onPress={check}
        />
      </Stack>
    </Card>
  );
}

function Progress({ phase }: Pick<State, 'phase'>) {
  if (!isUpdateBusy({ phase })) return null;
  if (phase !== 'downloading') {
    const title = phase === 'applying' ? appUpdates.applying : appUpdates.checking;
    return <StateView compact state="loading" title={title} />;
  }
  return (
    <View>
      <StateView compact state="loading" title={appUpdates.downloading} />
      <Txt variant="bodySm" align="center">
        {appUpdates.downloadingBody}
      </Txt>
    </View>
  );
}

function Unsupported({ platform, isFromStore }: { platform: string; isFromStore: boolean }) {
  const { playUnsupportedBody, webBody, unsupportedBody } = appUpdates;
  const body = platform === 'web' ? webBody : unsupportedBody;
  return <Txt variant="bodySm">{isFromStore ? playUnsupportedBody : body}</Txt>;
}

function Candidate({ state: { phase, candidate } }: { state: State }) {
  if (phase !== 'available' && phase !== 'ready') return null;
  const title = phase === 'ready' ? appUpdates.readyTitle : appUpdates.availableTitle;
  return (
    <Stack gap={space.xs}>
      <Txt variant="h3" weight="bold">
        {candidate?.version ? `${title} ${ltr(candidate.version)}` : title}
      </Txt>
      {candidate?.message ? <Txt>{candidate.message}</Txt> : null}
    </Stack>
  );
}
